#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector3.h"

namespace Morvik {

// Drifts to and fro between two local positions, slowing down as it nears each.
class LocalPositionMover : public BehaviourBase {
 public:
  engine::Vector3 minPos{0.5f, 0, 0};
  engine::Vector3 maxPos{-0.5f, 0, 0};
  float speed = 1;  // parts of the way that is left, in a second
  engine::Vector3 targetPos;
  bool max = true;  // on its way to `maxPos`

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { targetPos = maxPos; }
  void EachFrame() override;
};

}  // namespace Morvik
