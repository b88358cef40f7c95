#pragma once

#include "data/profile/ProfileBase.h"

namespace Morvik {

class DataABTests;
class DataEffectsCrowd;
class DataFeaturesLong;
class DataGameEvents;
class DataQuests;
class DataRewardsCounter;
class DataScenesBase;
class DataTops;
class DataTutorials;
class DataUnitsCrowd;

// Everything that a player of Brasklin owns.
class ProfileCrowd : public ProfileBase {
 public:
  Ref<DataUnitsCrowd> units;
  Ref<DataQuests> quests;
  Ref<DataRewardsCounter> rewardsCounter;
  Ref<DataTops> tops;
  Ref<DataEffectsCrowd> effects;
  Ref<DataGameEvents> events;
  Ref<DataFeaturesLong> features;
  Ref<DataABTests> tests;
  Ref<DataTutorials> tutorials;

  ProfileCrowd();

  void Deserealize(Dictionary* dictionary) override;
};

// The same with a choice of maps.
class ProfileCrowdMaps : public ProfileCrowd {
 public:
  Ref<DataScenesBase> scenes;

  ProfileCrowdMaps();
};

}  // namespace Morvik
