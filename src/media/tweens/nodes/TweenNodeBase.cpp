/*
 * Ends a node by calling its own listeners first and then the nodes above, and registers "Play"
 * for content.
 */
#include "media/tweens/nodes/TweenNodeBase.h"

#include "engine/objects/Type.h"

namespace Morvik {

void TweenNodeBase::End() {
  endCallback();
  OnComleteNode(this);
}

void TweenNodeBase::Describe(engine::Type& type) {
  type.Field("endCallback", &TweenNodeBase::endCallback);
  type.Method("Play", &TweenNodeBase::PlayPlain);
}
ENGINE_TYPE(TweenNodeBase)

}  // namespace Morvik
