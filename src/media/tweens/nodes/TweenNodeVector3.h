#pragma once

#include "engine/maths/Vector3.h"
#include "media/tweens/nodes/TweenNodeSimple.h"

namespace Morvik {

using TweenVector3Delegate = engine::Event<engine::Vector3>;

// Emits the points of a straight line, frame by frame.
class TweenNodeVector3 : public TweenNodeSimple {
 public:
  TweenVector3Delegate vector3Event;
  float time = 1;
  engine::Vector3 from, to;

  Nodes Play(const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void Emit(float part) override;
};

}  // namespace Morvik
