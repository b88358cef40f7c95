/*
 * Assembles the profile of a farmer from its collections and finishes the work that has to wait
 * until a stored profile has been read into them. The constructor creates the collections, and
 * Deserealize lets the base class fill them before it calls Loaded and then refreshes plants and
 * plots.
 */
#include "projects/farm/data/profile/ProfileFarm.h"

#include "economy/bonuses/DataTimeBonus.h"
#include "economy/offers/DataAction.h"
#include "economy/rewards/claims/DataRewardCounter.h"
#include "economy/tutorials/DataTutorials.h"
#include "projects/farm/data/bonuses/DataBonusesFarm.h"
#include "projects/farm/data/boxes/DataLootBoxesFarm.h"
#include "projects/farm/data/plants/DataPlants.h"
#include "projects/farm/data/plots/DataSlotsFarm.h"
#include "projects/farm/data/quests/DataQuestsFarm.h"
#include "projects/farm/data/season/DataFarm.h"
#include "projects/farm/data/silos/DataSilos.h"
#include "projects/farm/data/warps/DataTimeWarpFarm.h"

namespace Morvik {

ProfileFarm::ProfileFarm() {
  plants = Own<DataPlants>("plants");
  slots = Own<DataSlotsFarm>("slots");
  timeBonuses = Own<DataTimeBonuses>("timeBonuses");
  actions = Own<DataActions>("actions");
  timeWarps = Own<DataTimeWarpsFarm>("timeWarps");
  bonuses = Own<DataBonusesFarm>("bonuses");
  lootBoxes = Own<DataLootBoxesFarm>("lootBoxes");
  silos = Own<DataSilos>("silos");
  // Stays below plants and slots: DataFarm::Extract counts the planted plots, and would count them
  // before they were read.
  farm = Own<DataFarm>("farm");
  daily = Own<DataRewardsCounter>("daily");
  tutorials = Own<DataTutorials>("tutorials");
  quests = Own<DataQuestsFarm>("quests");
}

void ProfileFarm::Deserealize(Dictionary* dictionary) {
  ProfileBase::Deserealize(dictionary);
  Loaded();
  // A merge tells no listener, and what multiplies the income may have changed.
  plants->ProfileLoaded();
  // Comes last, so that the plots attach to bonuses that already hold the loaded data.
  slots->ListenToBonuses();
}

ENGINE_TYPE(ProfileFarm)

}  // namespace Morvik
