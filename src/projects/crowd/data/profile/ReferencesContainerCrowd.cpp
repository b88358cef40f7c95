/*
 * Describes the collections of the catalogue to the engine's type system, each under the name of
 * its member. The header only declares their classes, so their definitions are included here.
 */
#include "projects/crowd/data/profile/ReferencesContainerCrowd.h"

#include "data/features/ReferenceFeatureLong.h"
#include "economy/offers/ReferenceABTest.h"
#include "economy/offers/ReferenceActionADS.h"
#include "economy/quests/ReferenceQuests.h"
#include "economy/ranks/ReferenceRanks.h"
#include "economy/rewards/ReferenceRewardPlaceContainer.h"
#include "economy/rewards/ReferenceRewardStats.h"
#include "economy/rewards/claims/ReferenceRewardCounter.h"
#include "economy/tutorials/ReferenceTutorial.h"
#include "engine/objects/Type.h"
#include "online/leaderboards/ReferenceTop.h"
#include "projects/crowd/data/objects/ReferenceEffectCrowd.h"
#include "projects/crowd/data/objects/ReferenceUnitCrowd.h"
#include "world/events/ReferenceGameEvent.h"

namespace Morvik {

void ReferencesContainerCrowd::Describe(engine::Type& type) {
  // A collection added to the header needs its own line here to be described, and a changed string
  // describes it under another name.
  type.Field("units", &ReferencesContainerCrowd::units);
  type.Field("ranks", &ReferencesContainerCrowd::ranks);
  type.Field("quests", &ReferencesContainerCrowd::quests);
  type.Field("rewardsPlaceContainer", &ReferencesContainerCrowd::rewardsPlaceContainer);
  // The name and the class differ here: this one holds ReferenceRewardsStats, and "advertisements"
  // below holds ReferenceActionsADS.
  type.Field("rewards", &ReferencesContainerCrowd::rewards);
  type.Field("advertisements", &ReferencesContainerCrowd::advertisements);
  type.Field("rewardsCounter", &ReferencesContainerCrowd::rewardsCounter);
  type.Field("tops", &ReferencesContainerCrowd::tops);
  type.Field("effects", &ReferencesContainerCrowd::effects);
  type.Field("events", &ReferencesContainerCrowd::events);
  type.Field("features", &ReferencesContainerCrowd::features);
  type.Field("tutorials", &ReferencesContainerCrowd::tutorials);
  type.Field("tests", &ReferencesContainerCrowd::tests);
}
ENGINE_TYPE(ReferencesContainerCrowd)

}  // namespace Morvik
