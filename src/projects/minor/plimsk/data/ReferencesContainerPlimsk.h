#pragma once

#include "data/containers/ReferencesContainerBase.h"

namespace Morvik {

class ReferenceLevels;
class ReferenceRewardsWeight;
class ReferenceUnitsPlimsk;

// The catalogue of the game: its boards and the looks of the rolling piece.
class ReferencesContainerPlimsk : public ReferencesContainerBase {
 public:
  Ref<ReferenceLevels> levels;
  Ref<ReferenceUnitsPlimsk> units;
  Ref<ReferenceRewardsWeight> levelObjects;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
