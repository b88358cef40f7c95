#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "economy/ranks/ReferenceRank.h"

namespace Morvik {

// The table of ranks, the lowest first.
class ReferenceRanks : public ReferenceCollectionOf<ReferenceRank, ReferenceType::Ranks> {
 public:
  // Otherwise the level-up window grants the rewards.
  bool instantReward = true;
  // For Extend: each rank costs `coeff` times as much as the one before, and `startError` less.
  double coeff = 1.1;
  int32_t startError = 0;

  bool InstantReward() const { return instantReward; }

  // A table of two or three ranks gets 98 more; any other stays as it is.
  void Extend();

  // It is numbered, named and priced by its place at the end of the table.
  IReference* CreateItem(Dictionary* dictionary) override;

  static void Describe(engine::Type& type);

 private:
  void Check(engine::Faults& faults);
};

}  // namespace Morvik
