/*
 * Plays a node that starts its timed run after the base class's Play, with Emit turning progress
 * into curve values.
 */
#include "media/tweens/nodes/TweenNodeFloat.h"

#include "engine/objects/Type.h"

namespace Morvik {

TweenNodeBase::Nodes TweenNodeFloat::Play(const Params& parameters) {
  Nodes started = TweenNodeSimple::Play(parameters);
  Run(time);
  return started;
}

void TweenNodeFloat::Describe(engine::Type& type) {
  type.Field("floatEvent", &TweenNodeFloat::floatEvent);
  type.Field("time", &TweenNodeFloat::time);
  type.Field("curve", &TweenNodeFloat::curve);
}
ENGINE_TYPE(TweenNodeFloat)

}  // namespace Morvik
