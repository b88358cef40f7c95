/*
 * Registers the collections of the farm's catalogue with the engine's type description, so that
 * they can be reached by name. Describe pairs a text key with a member, and ENGINE_TYPE makes the
 * class known to the engine. The includes supply the full types behind the forward declarations of
 * the header.
 */
#include "projects/farm/data/profile/ReferencesContainerFarm.h"

#include "economy/bonuses/ReferenceTimeBonus.h"
#include "economy/offers/ReferenceAction.h"
#include "economy/ranks/ReferenceRanks.h"
#include "economy/rewards/claims/ReferenceRewardCounter.h"
#include "economy/timers/ReferenceTimeWarp.h"
#include "economy/tutorials/ReferenceTutorial.h"
#include "engine/objects/Type.h"
#include "projects/farm/data/bonuses/ReferenceBonusFarm.h"
#include "projects/farm/data/boxes/DataLootBoxesFarm.h"
#include "projects/farm/data/plants/ReferencePlant.h"
#include "projects/farm/data/plots/ReferenceSlotFarm.h"
#include "projects/farm/data/quests/DataQuestsFarm.h"
#include "projects/farm/data/season/ReferenceFarm.h"
#include "projects/farm/data/silos/ReferenceSilo.h"

namespace Morvik {

// The text is the outward name of the field and the pointer is its storage, so renaming a member
// leaves the key as it was, while changing the text changes what the content has to be called.
void ReferencesContainerFarm::Describe(engine::Type& type) {
  type.Field("tutorials", &ReferencesContainerFarm::tutorials);
  type.Field("rewards", &ReferencesContainerFarm::rewards);
  type.Field("daily", &ReferencesContainerFarm::daily);
  type.Field("slots", &ReferencesContainerFarm::slots);
  type.Field("ranks", &ReferencesContainerFarm::ranks);
  type.Field("bonuses", &ReferencesContainerFarm::bonuses);
  type.Field("timeBonuses", &ReferencesContainerFarm::timeBonuses);
  type.Field("actions", &ReferencesContainerFarm::actions);
  type.Field("timeWarps", &ReferencesContainerFarm::timeWarps);
  type.Field("lootBoxes", &ReferencesContainerFarm::lootBoxes);
  type.Field("quests", &ReferencesContainerFarm::quests);
  type.Field("plants", &ReferencesContainerFarm::plants);
  type.Field("farm", &ReferencesContainerFarm::farm);
  type.Field("silos", &ReferencesContainerFarm::silos);
}

ENGINE_TYPE(ReferencesContainerFarm)

}  // namespace Morvik
