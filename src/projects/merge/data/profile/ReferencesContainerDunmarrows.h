/*
 * Declares the container that holds one reference collection for each part of the merge game, and
 * a variant for a sister game that inherits all of it. The members start out as empty references,
 * and Describe names them for the engine.
 */
#pragma once

#include "data/containers/ReferencesContainerBase.h"

namespace Morvik {

// Forward declarations are enough for the members below; code that looks inside a collection has
// to include its header.
class ReferenceActions;
class ReferenceFeaturesMerge;
class ReferenceLootBoxes;
class ReferenceMembers;
class ReferencePermanentBonuses;
class ReferenceQuests;
class ReferenceRandomBonuses;
class ReferenceRanks;
class ReferenceSettingsUnitLevels;
class ReferenceSlots;
class ReferenceTimeBonuses;
class ReferenceTimeWarps;
class ReferenceTops;
class ReferenceTutorials;
class ReferenceUnits;

// The catalogue of the merge game.
class ReferencesContainerDunmarrows : public ReferencesContainerBase {
 public:
  Ref<ReferenceUnits> units;
  Ref<ReferenceSlots> slots;
  Ref<ReferenceRanks> ranks;
  Ref<ReferenceSettingsUnitLevels> settingsUnitLevels;
  Ref<ReferencePermanentBonuses> permanentBonuses;
  Ref<ReferenceTimeBonuses> timeBonuses;
  Ref<ReferenceRandomBonuses> randomBonuses;
  Ref<ReferenceActions> actions;
  Ref<ReferenceTimeWarps> timeWarps;
  Ref<ReferenceLootBoxes> roulettes;
  Ref<ReferenceQuests> quests;
  Ref<ReferenceTops> tops;
  Ref<ReferenceMembers> members;
  Ref<ReferenceTutorials> tutorials;
  Ref<ReferenceFeaturesMerge> features;

  // Static, so the fields can be described without a container at hand.
  static void Describe(engine::Type& type);
};

}  // namespace Morvik

namespace VANTREL {

// The same for a sister game.
class ReferencesContainerVantrel : public Morvik::ReferencesContainerDunmarrows {};

}  // namespace VANTREL
