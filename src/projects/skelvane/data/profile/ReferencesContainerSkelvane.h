/*
 * Holds one reference to each collection of the game's static descriptions, so that code with the
 * container can reach them by member. The class adds no behaviour to its base apart from Describe,
 * which lists these members for the type system.
 */
#pragma once

#include "data/containers/ReferencesContainerBase.h"

namespace Morvik {

// Declared but not defined, which keeps the many collection headers out of whatever includes this
// one. Code that looks inside a collection must include its header itself.
class ReferenceAbilities;
class ReferenceActionsMixed;
class ReferenceAIPriorities;
class ReferenceFeaturesLong;
class ReferenceHintsSkelvane;
class ReferenceInventorySlots;
class ReferenceLootBoxesUniversal;
class ReferenceMembers;
class ReferenceMessages;
class ReferenceQuestsSkelvane;
class ReferenceRanks;
class ReferenceRewardCards;
class ReferenceRewardMessages;
class ReferenceRewardsPlaceContainer;
class ReferenceRewardsStats;
class ReferenceScenesSkelvane;
class ReferenceSocialNetworks;
class ReferenceStats;
class ReferenceTops;
class ReferenceTutorials;
class ReferenceUnitsSkelvane;
class ReferenceWorkshopSlots;

// The catalogue of the hunt.
class ReferencesContainerSkelvane : public ReferencesContainerBase {
 public:
  Ref<ReferenceUnitsSkelvane> units;
  Ref<ReferenceScenesSkelvane> scenes;
  Ref<ReferenceAIPriorities> priorities;
  Ref<ReferenceRanks> ranks;
  Ref<ReferenceRewardsStats> rewards;
  Ref<ReferenceStats> stats;
  Ref<ReferenceActionsMixed> actions;
  Ref<ReferenceAbilities> abilities;
  Ref<ReferenceSocialNetworks> socialNetworks;
  Ref<ReferenceQuestsSkelvane> quests;
  Ref<ReferenceLootBoxesUniversal> lootBoxes;
  Ref<ReferenceRewardCards> cards;
  Ref<ReferenceTops> tops;
  Ref<ReferenceMembers> members;
  Ref<ReferenceRewardMessages> rewardMessages;
  Ref<ReferenceRewardsPlaceContainer> rewardsPlaceContainer;
  Ref<ReferenceInventorySlots> slots;
  Ref<ReferenceHintsSkelvane> hints;
  Ref<ReferenceTutorials> tutorials;
  Ref<ReferenceFeaturesLong> features;
  Ref<ReferenceWorkshopSlots> workshop;
  Ref<ReferenceMessages> messages;

  // Must be kept in step with the members above, since a field is described only if it has a line
  // there.
  static void Describe(engine::Type& type);
};

}  // namespace Morvik
