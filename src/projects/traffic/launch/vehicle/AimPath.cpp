/*
 * Forecasts a thrown driver's flight in fixed steps of time and lays dots along it. Fly moves a
 * place and a velocity on by one interval and casts a line between the two places. Show and End
 * repeat it until something is hit or the steps run out. With the default values they look 35 *
 * 0.2 = 7 seconds ahead.
 */
#include "projects/traffic/launch/vehicle/AimPath.h"

#include <cmath>

#include "engine/maths/Quaternion.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

using engine::Vector3;

namespace {

// What the air leaves of the driver's speed in a second; his trailing limbs take a little more.
constexpr float keptSpeed = 0.84f;

// The farther away, the larger, or nobody would see them.
void Put(engine::Transform* thing, const Vector3& place, const Vector3& start) {
  thing->SetPosition(place);
  // A dot 20 metres from the start is drawn at twice its size.
  thing->SetLocalScale(Vector3::One() * (1 + start.DistanceTo(place) / 20));
}

}  // namespace

void AimPath::WhenCreated() {
  solid_ = engine::Layers::Mask({"Default", "Bridge"});
  // Taken once from the interval: 0.84 to the power of 0.2 leaves about 0.966 a step. A later
  // change of interval would not reach it.
  kept_ = std::pow(keptSpeed, interval);
}

std::optional<engine::RayHit> AimPath::Fly(Vector3& place, Vector3& velocity) const {
  const Vector3 before = place;
  // The place must move before the velocity changes, as this formula needs the speed at the start
  // of the interval.
  place += velocity * interval + Vector3::Down() * (engine::Physics::gravity * interval * interval / 2);
  velocity = velocity * kept_ + Vector3::Down() * (engine::Physics::gravity * interval);
  return engine::Physics::CastLine(before, place, solid_, false);
}

std::optional<Vector3> AimPath::End(Vector3 start, Vector3 velocity) const {
  for (int32_t i = 0; i < count; i++) {
    if (const auto end = Fly(start, velocity)) return end->point;
  }
  return std::nullopt;
}

void AimPath::Show(const Vector3& start, Vector3 velocity) {
  while (std::ssize(dots_) < count) dots_.emplace_back(engine::Instantiate(dot.Get(), transform)->transform);
  Vector3 place = start;
  std::optional<engine::RayHit> end;
  for (engine::Transform* one : dots_) {
    // Asked before this dot's own step, so the dot that meets the hit still shows, at the hit
    // point, and those after it are hidden.
    one->object->SetActive(!end);
    if (end) continue;
    end = Fly(place, velocity);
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
