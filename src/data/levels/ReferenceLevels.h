#pragma once

#include "data/levels/ReferenceLevel.h"
#include "data/references/ReferenceCollectionOf.h"

namespace Morvik {

// The levels of a game, in the order in which they are played.
class ReferenceLevels : public ReferenceCollectionOf<ReferenceLevel, ReferenceType::Scenes> {
 public:
  // The index from which play starts over after the last level.
  int32_t startCycle = 20;

  // The next level: its order and id are its place, whatever the dictionary says.
  IReference* CreateItem(Dictionary* dictionary) override;
  ReferenceCollection* Clone() override { return nullptr; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
