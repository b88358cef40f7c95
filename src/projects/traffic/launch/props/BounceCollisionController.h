#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// A pad that throws the driver on to a target.
class BounceCollisionController : public BehaviourBase {
 public:
  int32_t mask = 0;
  Ref<engine::Transform> target;
  float force = 40;  // metres a second

  static void Describe(engine::Type& type);

 protected:
  void WhenCollisionBegan(const engine::Collision& collision) override;
};

// Puts the centre of mass of the body on or above its object at its own place.
class CentreOfMassSetter : public engine::Component {
 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
