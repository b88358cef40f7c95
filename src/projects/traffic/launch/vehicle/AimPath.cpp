#include "projects/traffic/launch/vehicle/AimPath.h"

#include <cmath>

#include "engine/device/Input.h"
#include "engine/maths/Quaternion.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/launch/driver/RagdollController.h"

namespace Morvik {

using engine::Vector3;

namespace {

// What the air leaves of the driver's speed in a second; his trailing limbs take a little more.
constexpr float keptSpeed = 0.84f;

// Of his weight. The player's hand lifts only his trunk, which has to carry the rest.
constexpr float trunk = 0.67f;

// The farther away, the larger, or nobody would see them.
void Put(engine::Transform* thing, const Vector3& place, const Vector3& start) {
  thing->SetPosition(place);
  thing->SetLocalScale(Vector3::One() * (1 + start.DistanceTo(place) / 20));
}

}  // namespace

void AimPath::WhenCreated() {
  solid_ = engine::Layers::Mask({"Default", "Bridge"});
  kept_ = std::pow(keptSpeed, interval);
}

void AimPath::Show(const RagdollController& driver, Vector3 velocity) {
  while (std::ssize(dots_) < count) dots_.emplace_back(engine::Instantiate(dot.Get(), transform)->transform);
  // Only the keys: the pedals on the screen vanish at the launch.
  const float hand = engine::Client::Current().Of<engine::Input>().Axis("Vertical");
  const Vector3 start = driver.transform->Position();
  Vector3 place = start;
  float flown = 0;
  std::optional<engine::RayHit> end;
  for (engine::Transform* one : dots_) {
    one->object->SetActive(!end);
    if (end) continue;
    const Vector3 before = place;
    const float lift = trunk * driver.Lift(hand, flown, velocity.Length());
    const Vector3 change = Vector3::Up() * (lift - engine::Physics::gravity);
    place += velocity * interval + change * (interval * interval / 2);
    velocity = velocity * kept_ + change * interval;
    flown += interval;
    end = engine::Physics::CastLine(before, place, solid_, false);
    Put(one, end ? end->point : place, start);
  }
  mark->object->SetActive(end.has_value());
  if (!end) return;
  Put(mark, end->point, start);
  mark->SetRotation(engine::Quaternion::FromTo(Vector3::Up(), end->normal));
}

void AimPath::Describe(engine::Type& type) {
  type.Field("dot", &AimPath::dot);
  type.Field("count", &AimPath::count);
  type.Field("interval", &AimPath::interval);
  type.Field("mark", &AimPath::mark);
}
ENGINE_TYPE(AimPath)

}  // namespace Morvik
