/*
 * Declares the catalogue as a set of references to collections, one for each kind of content, with
 * a second class that extends it.
 */
#pragma once

#include "data/containers/ReferencesContainerBase.h"

namespace Morvik {

// Declarations are enough for the Ref fields; code that looks into a collection has to include its
// header.
class ReferenceActionsADS;
class ReferenceLootBoxes;
class ReferencePlayersHero;
class ReferenceRewardsCounter;
class ReferenceSeasons;
class ReferenceStagesHero;
class ReferenceTowersHero;
class ReferenceUnitsHero;
class ReferenceWeaponsHero;

// The catalogue of the jumping hero.
class ReferencesContainerHero : public ReferencesContainerBase {
 public:
  // Nothing here creates the collections, unlike references that fill their fields with New.
  Ref<ReferenceUnitsHero> units;
  Ref<ReferenceActionsADS> advertisements;
  Ref<ReferenceRewardsCounter> counterRewards;
  Ref<ReferenceTowersHero> towers;
  Ref<ReferencePlayersHero> players;
  Ref<ReferenceWeaponsHero> weapons;
  Ref<ReferenceStagesHero> stages;

  static void Describe(engine::Type& type);
};

// With the wheel of fortune and the seasons.
class ReferencesContainerFenwhistle : public ReferencesContainerHero {
 public:
  Ref<ReferenceLootBoxes> roulettes;
  Ref<ReferenceSeasons> seasons;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
