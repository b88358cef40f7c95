/*
 * Plays a configurable sound when the clip of the idle movement calls in.
 */
#include "projects/merge/helicopter/HelicopterAnimationCallback.h"

#include "engine/objects/Type.h"
#include "ui/pages/UIBase.h"

namespace Morvik {

void HelicopterAnimationCallback::OnIdleAnimationComplete() { UIBase::PlaySound(soundIdleStep); }

void HelicopterAnimationCallback::Describe(engine::Type& type) {
  type.Field("soundIdleStep", &HelicopterAnimationCallback::soundIdleStep);
  // Registered under this string so that it can be called by name; renaming it here breaks
  // whatever refers to the old name.
  type.Method("OnIdleAnimationComplete", &HelicopterAnimationCallback::OnIdleAnimationComplete);
}
ENGINE_TYPE(HelicopterAnimationCallback)

}  // namespace Morvik
