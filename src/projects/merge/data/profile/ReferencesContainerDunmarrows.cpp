/*
 * Describes the collections of the merge game's catalogue to the engine's type system, and
 * registers the container along with its sister game's variant. Describe pairs each name with the
 * member that holds the collection.
 */
#include "projects/merge/data/profile/ReferencesContainerDunmarrows.h"

#include "economy/bonuses/ReferencePermanentBonus.h"
#include "economy/bonuses/ReferenceRandomBonus.h"
#include "economy/bonuses/ReferenceTimeBonus.h"
#include "economy/boxes/ReferenceLootBox.h"
#include "economy/offers/ReferenceAction.h"
#include "economy/quests/ReferenceQuests.h"
#include "economy/ranks/ReferenceRanks.h"
#include "economy/timers/ReferenceTimeWarp.h"
#include "economy/tutorials/ReferenceTutorial.h"
#include "engine/objects/Type.h"
#include "online/leaderboards/ReferenceTop.h"
#include "projects/merge/data/board/ReferenceSlots.h"
#include "projects/merge/data/progress/DataFeatureMerge.h"
#include "projects/merge/data/units/ReferenceSettingsUnitLevel.h"
#include "projects/merge/data/units/ReferenceUnit.h"

namespace Morvik {

void ReferencesContainerDunmarrows::Describe(engine::Type& type) {
  using Container = ReferencesContainerDunmarrows;
  // A new collection needs a line here besides its member in the header. The strings repeat the
  // member names, so renaming a member means changing both, and any data that uses the old name.
  type.Field("units", &Container::units);
  type.Field("slots", &Container::slots);
  // Ranks, settingsUnitLevels and members have no collection of the same name in
  // ProfileDunmarrows.
  type.Field("ranks", &Container::ranks);
  type.Field("settingsUnitLevels", &Container::settingsUnitLevels);
  type.Field("permanentBonuses", &Container::permanentBonuses);
  type.Field("timeBonuses", &Container::timeBonuses);
  type.Field("randomBonuses", &Container::randomBonuses);
  type.Field("actions", &Container::actions);
  type.Field("timeWarps", &Container::timeWarps);
  // The name differs from the type: these are loot boxes, as in the profile.
  type.Field("roulettes", &Container::roulettes);
  type.Field("quests", &Container::quests);
  type.Field("tops", &Container::tops);
  type.Field("members", &Container::members);
  type.Field("tutorials", &Container::tutorials);
  type.Field("features", &Container::features);
}
ENGINE_TYPE(ReferencesContainerDunmarrows)

}  // namespace Morvik

namespace VANTREL {

// This type adds no fields of its own, so the list above holds for it too.
ENGINE_TYPE(ReferencesContainerVantrel)

}  // namespace VANTREL
