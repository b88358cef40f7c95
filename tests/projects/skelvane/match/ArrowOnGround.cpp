/*
 * Turns a direction seen on the screen, either the rotation of the pointer or the offset to a dot
 * of the trail, into a ground vector of length one. Both public functions end in OnGround(), which
 * measures through the main camera how small steps on the ground move on the screen, and inverts
 * that mapping.
 */
#include "tests/projects/skelvane/match/ArrowOnGround.h"

#include <cmath>
#include <limits>

#include "core/services/BehaviourBase.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "projects/skelvane/screens/markers/WayTrail.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

namespace {

// A direction on the screen, as it lies on the ground at that place.
engine::Vector3 OnGround(const engine::Vector2& direction, const engine::Vector3& place) {
  const engine::Camera* camera = BehaviourBase::MainCamera()->Camera();
  const auto onScreen = [&](const engine::Vector3& step) {
    return camera->WorldToScreen(place + step) - camera->WorldToScreen(place);
  };
  const engine::Vector3 east = onScreen({0.1f, 0, 0}), north = onScreen({0, 0, 0.1f});
  const float x = direction.x, y = direction.y, area = east.x * north.y - north.x * east.y;
  // Solves direction = a * east + b * north by Cramer's rule. With east (4, 0), north (0, 3) and
  // direction (0, 1), area is 12 and ground is (0, 0, 1/3), which the return stretches to length
  // one.
  const engine::Vector3 ground{(x * north.y - y * north.x) / area, 0, (y * east.x - x * east.y) / area};
  return ground / ground.Length();
}

}  // namespace

engine::Vector3 ArrowOnGround(const ObjectivePointer& way, const engine::Vector3& place) {
  const float angle = way.pointer->LocalEulerAngles().z / engine::Maths::radiansToDegrees;
  return OnGround({std::cos(angle), std::sin(angle)}, place);
}

engine::Vector3 DotsOnGround(const ObjectivePointer& way, const engine::Vector3& place) {
  constexpr float step = 40;  // pixels
  const engine::Vector3 feet = BehaviourBase::MainCamera()->Camera()->WorldToScreen(place);
  // Longer than any offset on a screen, so that the first active dot beyond the step replaces it.
  engine::Vector2 nearest{std::numeric_limits<float>::max(), 0};
  for (engine::Transform* dot : way.trail->transform->Children()) {
    const engine::Vector2 aside = (dot->Position() - feet).XY();
    if (dot->object->IsActive() && aside.Length() > step && aside.Length() < nearest.Length())
      nearest = aside;
  }
  return OnGround(nearest, place);
}

}  // namespace Morvik
