#pragma once

#include "data/profile/ProfileBase.h"

namespace Morvik {

class DataActions;
class DataBonusesFarm;
class DataFarm;
class DataLootBoxesFarm;
class DataPlants;
class DataQuestsFarm;
class DataRewardsCounter;
class DataSilos;
class DataSlotsFarm;
class DataTimeBonuses;
class DataTimeWarpsFarm;
class DataTutorials;

// Everything that a farmer owns. The collections load in this order: the farm counts plots and plants while
// it loads.
class ProfileFarm : public ProfileBase {
 public:
  Ref<DataPlants> plants;
  Ref<DataSlotsFarm> slots;
  Ref<DataTimeBonuses> timeBonuses;
  Ref<DataActions> actions;
  Ref<DataTimeWarpsFarm> timeWarps;
  Ref<DataBonusesFarm> bonuses;
  Ref<DataLootBoxesFarm> lootBoxes;
  Ref<DataSilos> silos;
  Ref<DataFarm> farm;
  // The calendar and the chain.
  Ref<DataRewardsCounter> daily;
  Ref<DataTutorials> tutorials;
  Ref<DataQuestsFarm> quests;

  ProfileFarm();

  void Deserealize(Dictionary* dictionary) override;
};

}  // namespace Morvik
