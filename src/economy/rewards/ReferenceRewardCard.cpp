/*
 * Describes a card's loot table and count to the type system, and registers the card and its
 * collection.
 */
#include "economy/rewards/ReferenceRewardCard.h"

namespace Morvik {

void ReferenceRewardCard::Describe(engine::Type& type) {
  type.Stored("rewards", &ReferenceRewardCard::rewards);
  type.Field("count", &ReferenceRewardCard::count);
}
ENGINE_TYPE(ReferenceRewardCard)
ENGINE_TYPE(ReferenceRewardCards)

}  // namespace Morvik
