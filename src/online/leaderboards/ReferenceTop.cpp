/*
 * Resolves a leaderboard's links to its score record and its rewards, and exposes its settings to
 * records through Keys and to the engine's type description through Describe. DataScore and
 * Rewards can return null, so callers must check.
 */
#include "online/leaderboards/ReferenceTop.h"

#include "data/records/Data.h"
#include "data/references/ReferenceCollection.h"
#include "economy/rewards/ReferenceRewardPlaceContainer.h"
#include "engine/objects/Type.h"

namespace Morvik {

Data* ReferenceTop::DataScore() { return score.IsEmpty() ? nullptr : score.Data(); }

ReferenceRewardsPlace* ReferenceTop::Rewards() {
  // The collection is looked up before a single entry is asked of it, and a missing container
  // gives null too.
  if (rewards.IsEmpty() || !rewards.GetRefs<ReferenceCollection>()) return nullptr;
  auto* container = rewards.GetRef<ReferenceRewardPlaceContainer>();
  return container ? container->Rewards() : nullptr;
}

void ReferenceTop::Keys(RecordKeys& keys) {
  ReferenceBase::Keys(keys);
  keys("scoreReferenceType", score.referenceType);
  keys("scoreReferenceId", score.referenceId);
  // On reading, the getter is built anew from the type and id just read; on writing it stays
  // untouched.
  if (keys.IsReading()) score = ReferenceGetter(score.referenceType, score.referenceId);
}

// Keys handles only the link to the score; this covers the switches and the rewards as well.
void ReferenceTop::Describe(engine::Type& type) {
  type.Field("score", &ReferenceTop::score);
  type.Field("splitByPow", &ReferenceTop::splitByPow);
  type.Field("entered", &ReferenceTop::entered);
  type.Field("updateOnChange", &ReferenceTop::updateOnChange);
  type.Field("sendManually", &ReferenceTop::sendManually);
  type.Field("rewards", &ReferenceTop::rewards);
}
ENGINE_TYPE(ReferenceTop)

ENGINE_TYPE(ReferenceTops)
ENGINE_TYPE(ReferenceMember)
ENGINE_TYPE(ReferenceMembers)

}  // namespace Morvik
