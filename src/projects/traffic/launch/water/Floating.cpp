/*
 * Keeps the height of the water's surface and measures a body's depth against it. Entering or
 * leaving a trigger tagged "Water" updates that height and tells the derived class through
 * SetInWater; the derived class then uses GetDistance or Depth, and PushPoint, to lift the body.
 */
#include "projects/traffic/launch/water/Floating.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void Floating::TakeSurface(const engine::Collider* water) {
  // Another kind of collider leaves the last height as it is. A top at 2 with offsets of 1 and 1
  // puts the surface at 4.
  if (auto* volume = As<const engine::Collider3D>(water))
    yWaterPos_ = volume->Bounds().max.y + surface_ + yOffset;
}

void Floating::WhenTriggerEntered(engine::Collider* other) {
  if (other->object->tag != "Water") return;
  TakeSurface(other);
  SetInWater(true);
}

void Floating::WhenTriggerLeft(engine::Collider* other) {
  if (other->object->tag != "Water") return;
  // The surface may lie above the trigger's top, so a body that has left the trigger but is still
  // below the surface stays in the water. This is judged by the height known before the update.
  SetInWater(transform->Position().y <= yWaterPos_);
  TakeSurface(other);
}

float Floating::Depth(float bottom) const { return std::clamp(yWaterPos_ - bottom, -0.5f, 4.0f); }

float Floating::GetDistance() const {
  // Its own place counts too, so the list of colliders may be empty or have gaps.
  float bottom = transform->Position().y;
  for (const engine::Collider3D* collider : colliders) {
    if (collider) bottom = std::min(bottom, collider->Bounds().min.y);
  }
  return Depth(bottom);
}

engine::Vector3 Floating::PushPoint() const {
  return forceApplyTransf ? forceApplyTransf->Position() : transform->Position();
}

void Floating::Describe(engine::Type& type) {
  type.Field("rigidbody", &Floating::rigidbody);
  type.Field("waterDrag", &Floating::waterDrag);
  type.Field("forceApplyTransf", &Floating::forceApplyTransf);
  type.Field("yOffset", &Floating::yOffset);
  type.Field("colliders", &Floating::colliders);
}
ENGINE_TYPE(Floating)

}  // namespace Morvik
