/*
 * Draws one reward of the chain and puts the owned mark on it, either because the caller passes
 * true or because its order lies below the number of climbed steps.
 */
#include "projects/farm/screens/gifts/ItemChain.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"

namespace Morvik {

void ItemChain::Initialize(const Params& parameters) {
  auto* reward = parameters.Get<ReferenceRewardUniversal>();
  if (!reward) return;
  // With 3 steps climbed, orders 0 to 2 get the mark and order 3 does not.
  ExtensionMethods::SafeSetGOstate(owned,
                                   parameters.Get<bool>() || reward->order < parameters.Get<int32_t>());
  Draw(reward);
}

void ItemChain::Describe(engine::Type& type) { type.Field("owned", &ItemChain::owned); }
ENGINE_TYPE(ItemChain)

}  // namespace Morvik
