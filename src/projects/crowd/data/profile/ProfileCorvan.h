#pragma once

#include "data/profile/ProfileBase.h"

namespace Morvik {

class DataFeaturesLong;
class DataObjectsGrade;
class DataScenesBase;
class DataUnitsCrowd;

// Everything that a player of Corvandel owns.
class ProfileCorvan : public ProfileBase {
 public:
  Ref<DataUnitsCrowd> units;
  Ref<DataFeaturesLong> features;
  Ref<DataScenesBase> scenes;
  Ref<DataObjectsGrade> entities;  // his upgrades

  ProfileCorvan();

  void Deserealize(Dictionary* dictionary) override;
};

}  // namespace Morvik
