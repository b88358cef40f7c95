/*
 * Ties one limb to the ragdoll. On creation it enters itself with the controller and notes its
 * pose and drags; later it passes on its hits, while the controller tells it when to hang loose,
 * straighten or slow down in water.
 */
#include "projects/traffic/launch/driver/UnitPartPhys.h"

#include <cmath>

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider3D.h"
#include "engine/physics/Collision.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/launch/driver/RagdollController.h"

namespace Morvik {

using engine::Vector3;

void UnitPartPhys::WhenCreated() {
  if (!collider) collider = object->Get<engine::Collider3D>();
  if (!rigidbody) rigidbody = object->Get<engine::Body>();
  if (!ragdoll) ragdoll = object->GetAbove<RagdollController>();
  if (ragdoll) ragdoll->AddPart(this);
  // Taken before the limb has been thrown about, as ResetPose goes back to exactly this.
  restPosition_ = transform->LocalPosition();
  restRotation_ = transform->LocalRotation();
  if (!rigidbody) return;
  // SetSlow overwrites the drags, so the dry ones are kept here.
  drag_ = rigidbody->drag;
  angularDrag_ = rigidbody->angularDrag;
}

void UnitPartPhys::WhenCollisionBegan(const engine::Collision& collision) {
  if (ragdoll) ragdoll->Collision(collision);
}

void UnitPartPhys::SetGravity(bool on) { rigidbody->useGravity = on; }

void UnitPartPhys::SetActive(bool on) { object->SetActive(on); }

void UnitPartPhys::SetKinematic(bool on) {
  rigidbody->SetKinematic(on);
  if (on) {
    rigidbody->Sleep();
  } else {
    rigidbody->Wake();
  }
}

void UnitPartPhys::ResetPose() {
  transform->SetLocalPosition(restPosition_);
  transform->SetLocalRotation(restRotation_);
}

void UnitPartPhys::SetSlow(bool on) {
  constexpr float waterDrag = 1;
  rigidbody->drag = on ? waterDrag : drag_;
  rigidbody->angularDrag = on ? waterDrag : angularDrag_;
  // The speed is cut only on the way in, not by a repeated call: (10, -20, 0) becomes (5, -7, 0).
  if (!std::exchange(isSlow_, on) && on)
    rigidbody->SetVelocity(rigidbody->Velocity().Scaled({0.5f, 0.35f, 0.5f}));
}

void UnitPartPhys::AddForceClamped(const Vector3& force, float clampY) {
  const float height = engine::Maths::Clamp(transform->Position().y - clampY, -0.2f, 2.0f);
  rigidbody->Push(force * height, engine::PushMode::VelocityChange);
}

void UnitPartPhys::ReboundeUp() {
  const Vector3& velocity = rigidbody->Velocity();
  // Whichever way it moved, it goes up afterwards: (10, -20, 4) becomes (5, 8, 2).
  rigidbody->SetVelocity({velocity.x * 0.5f, std::abs(velocity.y) * 0.4f, velocity.z * 0.5f});
}

void UnitPartPhys::Describe(engine::Type& type) {
  type.Field("ragdoll", &UnitPartPhys::ragdoll);
  type.Field("rigidbody", &UnitPartPhys::rigidbody);
  type.Field("collider", &UnitPartPhys::collider);
}
ENGINE_TYPE(UnitPartPhys)

}  // namespace Morvik
