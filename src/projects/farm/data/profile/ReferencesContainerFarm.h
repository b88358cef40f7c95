/*
 * Declares the container that holds the farm's reference collections side by side, one Ref for a
 * kind of record. The members carry no logic; Describe publishes them under their names.
 */
#pragma once

#include "data/containers/ReferencesContainerBase.h"

namespace Morvik {

// Declared without their headers, so that users of the container don't have to include all of the
// catalogue.
class ReferenceActions;
class ReferenceBonusesFarm;
class ReferenceFarm;
class ReferenceLootBoxesFarm;
class ReferencePlants;
class ReferenceQuestsFarm;
class ReferenceRanks;
class ReferenceRewardsCounter;
class ReferenceRewardsUniversal;
class ReferenceSilos;
class ReferenceSlotsFarm;
class ReferenceTimeBonuses;
class ReferenceTimeWarps;
class ReferenceTutorials;

// The catalogue of the farm.
class ReferencesContainerFarm : public ReferencesContainerBase {
 public:
  // A collection added here needs its own entry in Describe as well.
  Ref<ReferenceTutorials> tutorials;
  Ref<ReferenceRewardsUniversal> rewards;
  Ref<ReferenceRewardsCounter> daily;
  Ref<ReferenceSlotsFarm> slots;
  Ref<ReferenceRanks> ranks;
  Ref<ReferenceBonusesFarm> bonuses;
  Ref<ReferenceTimeBonuses> timeBonuses;
  Ref<ReferenceActions> actions;
  Ref<ReferenceTimeWarps> timeWarps;
  Ref<ReferenceLootBoxesFarm> lootBoxes;
  Ref<ReferenceQuestsFarm> quests;
  Ref<ReferencePlants> plants;
  Ref<ReferenceFarm> farm;
  Ref<ReferenceSilos> silos;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
