/*
 * Ends a part's tweens through its transform, since the part keeps no number or handle of what it
 * started. It also registers the authored settings with the engine's type; OnEndTween isn't among
 * them.
 */
#include "media/tweens/TweenBase.h"

#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "media/tweens/TweenExtensions.h"

namespace Morvik {

void TweenBase::Stop() { TweenExtensions::StopAllTweens(transform); }

void TweenBase::Describe(engine::Type& type) {
  type.Field("use", &TweenBase::use);
  type.Field("time", &TweenBase::time);
  type.Field("delay", &TweenBase::delay);
  type.Field("cycles", &TweenBase::cycles);
  type.Field("mode", &TweenBase::mode);
  type.Field("transform", &TweenBase::transform);
}
ENGINE_TYPE(TweenBase)

}  // namespace Morvik
