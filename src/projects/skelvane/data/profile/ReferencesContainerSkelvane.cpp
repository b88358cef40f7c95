/*
 * Registers the collections of the catalogue with the engine's type description, each under a text
 * name. Describe has one line for each Ref member of the class, in the order of the header, and
 * the type macro at the end covers the class itself. The header only declares the collection
 * classes, so the headers for them are included here. It holds no logic of its own: a new
 * collection needs its member, its include and its line in Describe.
 */
#include "projects/skelvane/data/profile/ReferencesContainerSkelvane.h"

#include "data/features/ReferenceFeatureLong.h"
#include "data/values/ReferenceStat.h"
#include "economy/boxes/ReferenceLootBoxUniversal.h"
#include "economy/offers/ReferenceActionsMixed.h"
#include "economy/ranks/ReferenceRanks.h"
#include "economy/rewards/ReferenceRewardCard.h"
#include "economy/rewards/ReferenceRewardPlaceContainer.h"
#include "economy/rewards/ReferenceRewardStats.h"
#include "economy/rewards/claims/ReferenceRewardMessage.h"
#include "economy/tutorials/ReferenceTutorial.h"
#include "engine/objects/Type.h"
#include "online/backend/items/ReferenceSocialNetwork.h"
#include "online/leaderboards/ReferenceTop.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/data/characters/ReferenceInventorySlot.h"
#include "projects/skelvane/data/characters/ReferenceUnitSkelvane.h"
#include "projects/skelvane/data/profile/ReferenceSceneSkelvane.h"
#include "projects/skelvane/data/tasks/ReferenceQuestsSkelvane.h"
#include "projects/skelvane/data/workshop/ReferenceWorkshopSlot.h"
#include "projects/skelvane/hints/ReferenceHint.h"
#include "projects/skelvane/screens/messages/ReferenceMessage.h"
#include "units/bots/ReferenceAIPriority.h"

namespace Morvik {

void ReferencesContainerSkelvane::Describe(engine::Type& type) {
  using Container = ReferencesContainerSkelvane;
  // The text and the member pointer are independent of each other. Renaming a member leaves the
  // described name as it was, while changing the text changes the name under which the field is
  // known.
  type.Field("units", &Container::units);
  type.Field("scenes", &Container::scenes);
  type.Field("priorities", &Container::priorities);
  type.Field("ranks", &Container::ranks);
  type.Field("rewards", &Container::rewards);
  type.Field("stats", &Container::stats);
  type.Field("actions", &Container::actions);
  type.Field("abilities", &Container::abilities);
  type.Field("socialNetworks", &Container::socialNetworks);
  type.Field("quests", &Container::quests);
  type.Field("lootBoxes", &Container::lootBoxes);
  type.Field("cards", &Container::cards);
  type.Field("tops", &Container::tops);
  type.Field("members", &Container::members);
  type.Field("rewardMessages", &Container::rewardMessages);
  type.Field("rewardsPlaceContainer", &Container::rewardsPlaceContainer);
  // The inventory's slots; those of the workshop are described as "workshop".
  type.Field("slots", &Container::slots);
  type.Field("hints", &Container::hints);
  type.Field("tutorials", &Container::tutorials);
  type.Field("features", &Container::features);
  type.Field("workshop", &Container::workshop);
  type.Field("messages", &Container::messages);
}
ENGINE_TYPE(ReferencesContainerSkelvane)

}  // namespace Morvik
