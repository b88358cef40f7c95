#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// A pool: the driver sinks in it, and a car that falls in ends its attempt.
class WaterCollisionController : public BehaviourBase {
 public:
  int32_t mask = 0;      // the layers of the driver's parts
  int32_t failMask = 0;  // and of the cars

  static void Describe(engine::Type& type);

 protected:
  void WhenTriggerEntered(engine::Collider* other) override;
  void WhenTriggerLeft(engine::Collider* other) override;
};

}  // namespace Morvik
