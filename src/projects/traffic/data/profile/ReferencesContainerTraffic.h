/*
 * Declares the taxi game's catalogue as four references to collections, which Describe makes known
 * to the type system.
 */
#pragma once

#include "data/containers/ReferencesContainerBase.h"

namespace Morvik {

class ReferenceActionsADS;
class ReferenceLevels;
class ReferenceLootBoxesUniversal;
class ReferenceUnitsTraffic;

// The catalogue of the taxi game.
class ReferencesContainerTraffic : public ReferencesContainerBase {
 public:
  // No objects are made here, unlike in the launch car's record, so these have to be filled before
  // use.
  Ref<ReferenceLevels> levels;
  Ref<ReferenceUnitsTraffic> units;
  Ref<ReferenceActionsADS> actionsADS;
  Ref<ReferenceLootBoxesUniversal> lootboxes;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
