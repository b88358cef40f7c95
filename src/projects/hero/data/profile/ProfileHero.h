#pragma once

#include "data/profile/ProfileBase.h"

namespace Morvik {

class DataLootBoxes;
class DataRewardsCounter;
class DataSeasons;
class DataStagesHero;
class DataTowersHero;
class DataUnitsHero;

// Everything that a player of the jumping hero owns. The weapons belong to his skins.
class ProfileHero : public ProfileBase {
 public:
  Ref<DataUnitsHero> units;
  Ref<DataLootBoxes> roulettes;
  Ref<DataTowersHero> towers;
  Ref<DataRewardsCounter> counterRewards;
  Ref<DataStagesHero> stages;

  ProfileHero();

  void Deserealize(Dictionary* dictionary) override;
};

// With the seasons.
class ProfileFenwhistle : public ProfileHero {
 public:
  Ref<DataSeasons> seasons;

  ProfileFenwhistle();
};

}  // namespace Morvik
