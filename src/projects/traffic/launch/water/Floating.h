#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/physics/Collider3D.h"

namespace engine {
class Body;
}

namespace Morvik {

// Knows how deep a body is in the water, a trigger with the tag "Water" whose top is the surface.
class Floating : public BehaviourBase {
 public:
  Ref<engine::Body> rigidbody;
  float waterDrag = 0.5f;
  Ref<engine::Transform> forceApplyTransf;  // where the water pushes; left out, at its own place
  float yOffset = 1;                        // metres from the top of the water's collider to the surface
  std::vector<Ref<engine::Collider3D>> colliders;

  static void Describe(engine::Type& type);

 protected:
  void WhenTriggerEntered(engine::Collider* other) override;
  void WhenTriggerLeft(engine::Collider* other) override;
  virtual void SetInWater(bool inWater) = 0;

  // Metres that its lowest point is below the surface, -0.5 to 4.
  float GetDistance() const;
  float Depth(float bottom) const;
  engine::Vector3 PushPoint() const;

  float yWaterPos_ = 0;
  float surface_ = 0;  // beside the authored offset

 private:
  void TakeSurface(const engine::Collider* water);
};

}  // namespace Morvik
