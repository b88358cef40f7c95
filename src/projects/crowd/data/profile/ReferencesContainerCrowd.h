/*
 * Gathers the collections of records that describe the crowd games, as opposed to the profiles,
 * which hold what one player has.
 */
#pragma once

#include "data/containers/ReferencesContainerBase.h"

namespace Morvik {

// Declarations are enough for the members below; code that looks into a collection has to include
// the header of its class.
class ReferenceABTests;
class ReferenceActionsADS;
class ReferenceEffectsCrowd;
class ReferenceFeaturesLong;
class ReferenceGameEvents;
class ReferenceQuests;
class ReferenceRanks;
class ReferenceRewardsCounter;
class ReferenceRewardsPlaceContainer;
class ReferenceRewardsStats;
class ReferenceTops;
class ReferenceTutorials;
class ReferenceUnitsCrowd;

// The catalogue of the crowd games.
class ReferencesContainerCrowd : public ReferencesContainerBase {
 public:
  Ref<ReferenceUnitsCrowd> units;
  // Ranks have no collection of the same name in ProfileCrowd, unlike units or quests.
  Ref<ReferenceRanks> ranks;
  Ref<ReferenceQuests> quests;
  Ref<ReferenceRewardsPlaceContainer> rewardsPlaceContainer;
  Ref<ReferenceRewardsStats> rewards;
  Ref<ReferenceActionsADS> advertisements;
  Ref<ReferenceRewardsCounter> rewardsCounter;
  Ref<ReferenceTops> tops;
  Ref<ReferenceEffectsCrowd> effects;
  Ref<ReferenceGameEvents> events;
  Ref<ReferenceFeaturesLong> features;
  Ref<ReferenceTutorials> tutorials;
  Ref<ReferenceABTests> tests;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
