/*
 * Blends the hub's pose between the start and the end of the last physics step, so that a picture
 * drawn between two steps moves smoothly. What asks for the hub or places a visible wheel goes
 * through Drawn, while enabling and disabling enter the wheel in Physics and take it out again.
 */
#include "engine/physics/Wheel.h"

#include <cmath>

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/physics/bullet/WheelProxy.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"

namespace engine {

Wheel::Pose Wheel::Drawn() const {
  const float part = Client::Current().Of<Physics>().PartOfStep();
  return {Maths::Lerp(start_.drop, end_.drop, part), Maths::Lerp(start_.steer, end_.steer, part),
          Maths::Lerp(start_.roll, end_.roll, part)};
}

Vector3 Wheel::HubPosition() const { return transform->Position() - transform->Up() * Drawn().drop; }

Quaternion Wheel::HubRotation() const { return transform->Rotation() * Drawn().Turn(); }

void Wheel::PlaceAtHub(Transform* visible) const {
  const Transform* parent = transform->Parent();
  // The drop is measured in world units, so the local way further down is right only where the
  // parent's up axis has length 1.
  const bool isScaled = parent && std::abs(parent->World().up.Length() - 1) > 0.001f;
  if (visible->Parent() != parent || isScaled) {
    visible->SetPosition(HubPosition());
    visible->SetRotation(HubRotation());
    return;
  }
  const Pose pose = Drawn();
  const Quaternion& own = transform->LocalRotation();
  visible->SetLocalPosition(transform->LocalPosition() - own * Vector3::Up() * pose.drop);
  visible->SetLocalRotation(own * pose.Turn());
}

void Wheel::WhenEnabled() {
  // Both ends are alike, so until a step has changed them the hub hangs at full travel.
  start_ = end_ = {travel, 0, 0};
  Client::Current().Of<Physics>().Add(this);
}

void Wheel::WhenDisabled() {
  onGround_ = false;
  Client::Current().Of<Physics>().Remove(this);
}

void Wheel::Describe(engine::Type& type) {
  type.Field("radius", &Wheel::radius);
  type.Field("travel", &Wheel::travel);
  type.Field("spring", &Wheel::spring);
  type.Field("damping", &Wheel::damping);
  type.Field("grip", &Wheel::grip);
}
ENGINE_TYPE(Wheel)

}  // namespace engine
