#include "engine/physics/Wheel.h"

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

Quaternion Wheel::HubRotation() const {
  const Pose pose = Drawn();
  return transform->Rotation() * Quaternion::Euler(0, pose.steer, 0) * Quaternion::Euler(pose.roll, 0, 0);
}

void Wheel::WhenEnabled() {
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
