/*
 * Creates the player's collections and ties the profile's loading and saving to two notifications.
 * The constructor makes each collection under its own name, Deserealize calls Loaded after the
 * base has read the data, and SaveImmediate raises BeforeSave ahead of the base.
 */
#include "projects/merge/data/profile/ProfileDunmarrows.h"

#include "economy/bonuses/DataPermanentBonus.h"
#include "economy/bonuses/DataRandomBonuses.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "economy/boxes/DataLootBox.h"
#include "economy/offers/DataAction.h"
#include "economy/quests/DataQuests.h"
#include "economy/timers/DataTimeWarp.h"
#include "economy/tutorials/DataTutorials.h"
#include "engine/objects/Type.h"
#include "online/leaderboards/DataTop.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/data/progress/DataFeatureMerge.h"
#include "projects/merge/data/units/DataUnitMerge.h"

namespace Morvik {

ProfileDunmarrows::ProfileDunmarrows() {
  // The order of these lines is the order of loading, so a new collection belongs after those it
  // needs when it loads.
  timeBonuses = Own<DataTimeBonuses>("timeBonuses");
  units = Own<DataUnitsMerge>("units");
  slots = Own<DataSlots>("slots");
  permanentBonuses = Own<DataPermanentBonuses>("permanentBonuses");
  randomBonuses = Own<DataRandomBonuses>("randomBonuses");
  actions = Own<DataActions>("actions");
  timeWarps = Own<DataTimeWarps>("timeWarps");
  roulettes = Own<DataLootBoxes>("roulettes");
  tops = Own<DataTops>("tops");
  quests = Own<DataQuests>("quests");
  tutorials = Own<DataTutorials>("tutorials");
  features = Own<DataFeaturesMerge>("features");
}

void ProfileDunmarrows::Deserealize(Dictionary* dictionary) {
  ProfileBase::Deserealize(dictionary);
  Loaded();
}

void ProfileDunmarrows::SaveImmediate() {
  // Raised first, so what the listeners finish now still goes into this save.
  BeforeSave();
  ProfileBase::SaveImmediate();
}

ENGINE_TYPE(ProfileDunmarrows)

}  // namespace Morvik

namespace VANTREL {

ENGINE_TYPE(ProfileVantrel)

}  // namespace VANTREL
