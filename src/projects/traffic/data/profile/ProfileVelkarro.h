#pragma once

#include "data/profile/ProfileBase.h"

namespace Morvik {

class DataActions;
class DataChallengesVelkarro;
class DataTutorials;
class DataUnitsVelkarro;

// What a player of the launch game owns. Each change is saved at once.
class ProfileVelkarro : public ProfileBase {
 public:
  Ref<DataActions> actions;
  Ref<DataChallengesVelkarro> levels;
  Ref<DataUnitsVelkarro> units;
  Ref<DataTutorials> tutorials;

  ProfileVelkarro();

  void Deserealize(Dictionary* dictionary) override;

 protected:
  void Loaded() override;

 private:
  void SaveAfterChange();
};

}  // namespace Morvik
