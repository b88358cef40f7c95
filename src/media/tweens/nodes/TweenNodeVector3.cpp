/*
 * Turns the progress that the base class emits into points between two vectors, and passes them to
 * the event.
 */
#include "media/tweens/nodes/TweenNodeVector3.h"

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"

namespace Morvik {

TweenNodeBase::Nodes TweenNodeVector3::Play(const Params& parameters) {
  Nodes started = TweenNodeSimple::Play(parameters);
  Run(time);
  return started;
}

// From (0, 0, 0) to (10, 0, 0), a part of 0.25 gives (2.5, 0, 0).
void TweenNodeVector3::Emit(float part) { vector3Event(engine::Maths::Lerp(from, to, part)); }

void TweenNodeVector3::Describe(engine::Type& type) {
  type.Field("vector3Event", &TweenNodeVector3::vector3Event);
  type.Field("time", &TweenNodeVector3::time);
  type.Field("from", &TweenNodeVector3::from);
  type.Field("to", &TweenNodeVector3::to);
}
ENGINE_TYPE(TweenNodeVector3)

}  // namespace Morvik
