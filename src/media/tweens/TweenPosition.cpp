/*
 * Starts a position tween from the component's fields and has End called back through
 * TweenExtensions. Start returns false, and no tween begins, when `use` is off.
 */
#include "media/tweens/TweenPosition.h"

#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "media/tweens/TweenExtensions.h"

namespace Morvik {

bool TweenPosition::Start() {
  if (!use) return false;
  TweenExtensions::TweenPosition(transform, {this, &TweenPosition::End}, startValue, targetValue, time, mode,
                                 cycles, delay);
  return true;
}

void TweenPosition::Describe(engine::Type& type) {
  type.Field("startValue", &TweenPosition::startValue);
  type.Field("targetValue", &TweenPosition::targetValue);
}
ENGINE_TYPE(TweenPosition)

}  // namespace Morvik
