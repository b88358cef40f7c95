#include "projects/skelvane/screens/markers/WayAhead.h"

#include <cmath>

#include "combat/interaction/LocalUnit.h"
#include "core/services/OptionalServices.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Transform.h"
#include "units/controllers/IUnitController.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

std::optional<engine::Vector2> WayAhead::To(const engine::Vector3& place) {
  constexpr float distanceAhead = 4;  // metres
  IUnitController* unit = LocalUnit::Current();
  IMainCamera* camera = OptionalServices::MainCamera();
  if (!unit || !camera || !camera->Camera()) return std::nullopt;

  const engine::Vector3 start = unit->Transform()->Position();
  if (!engine::Navigation::FindPath(start, place, path_)) return std::nullopt;
  float left = distanceAhead;
  engine::Vector3 ahead = start;
  for (const engine::Vector3& corner : path_.corners) {
    const float distance = ahead.DistanceTo(corner);
    ahead = distance > left ? ahead + (corner - ahead) * (left / distance) : corner;
    left -= distance;
    if (left <= 0) break;
  }
  const engine::Vector3 way = camera->Camera()->WorldToScreen(ahead) - camera->Camera()->WorldToScreen(start);
  return engine::Vector2{way.x, way.y};
}

float WayAhead::AngleOf(const engine::Vector2& way) {
  return std::atan2(way.y, way.x) * engine::Maths::radiansToDegrees;
}

}  // namespace Morvik
