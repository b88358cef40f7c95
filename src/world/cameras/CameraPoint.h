#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector3.h"

namespace Morvik {

// A place at which a game's camera takes another angle and distance.
class CameraPoint : public BehaviourBase {
 public:
  const engine::Vector3& Rotation() const { return rotation_; }
  // A factor of the distance.
  float Power() const { return power_; }

  static void Describe(engine::Type& type);

 private:
  engine::Vector3 rotation_;
  float power_ = 1;
};

}  // namespace Morvik
