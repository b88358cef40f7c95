#pragma once

#include "engine/maths/Curve.h"
#include "media/tweens/nodes/TweenNodeSimple.h"

namespace Morvik {

using TweenFloatDelegate = engine::Event<float>;

// Emits the values of a curve, frame by frame.
class TweenNodeFloat : public TweenNodeSimple {
 public:
  TweenFloatDelegate floatEvent;
  float time = 1;
  engine::Curve curve;  // from 0 to 1

  Nodes Play(const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void Emit(float part) override { floatEvent(curve.At(part)); }
};

}  // namespace Morvik
