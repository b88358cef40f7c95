#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// Fills the plane of the burning ring above it. From behind, it often looks as if the driver had flown
// through the ring, so whoever has passed it is told on which side.
class RingPassage : public BehaviourBase {
 public:
  static void Describe(engine::Type&) {}

 protected:
  void WhenTriggerLeft(engine::Collider* other) override;
};

}  // namespace Morvik
