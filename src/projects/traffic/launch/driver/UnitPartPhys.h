#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"

namespace engine {
class Body;
class Collider3D;
}  // namespace engine

namespace Morvik {

class RagdollController;

// A limb of the driver.
class UnitPartPhys : public BehaviourBase {
 public:
  Ref<RagdollController> ragdoll;  // left out, the nearest one above
  Ref<engine::Body> rigidbody;
  Ref<engine::Collider3D> collider;  // left out, that of its object

  engine::Body* Rig() const { return rigidbody; }
  engine::Collider3D* Coll() const { return collider; }
  void SetGravity(bool on);
  void SetActive(bool on);
  void SetKinematic(bool on);
  // Back to where it hangs on the others.
  void ResetPose();
  // As in water, from which it comes back to its own drags.
  void SetSlow(bool on);
  // The lower below the height, the stronger.
  void AddForceClamped(const engine::Vector3& force, float clampY);
  void ReboundeUp();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenCollisionBegan(const engine::Collision& collision) override;

 private:
  engine::Vector3 restPosition_;  // seen from what it hangs on
  engine::Quaternion restRotation_;
  float drag_ = 0;  // out of the water
  float angularDrag_ = 0;
  bool isSlow_ = false;
};

}  // namespace Morvik
