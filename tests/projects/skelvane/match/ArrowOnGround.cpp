#include "tests/projects/skelvane/match/ArrowOnGround.h"

#include <cmath>

#include "core/services/BehaviourBase.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Vector3.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

engine::Vector3 ArrowOnGround(const ObjectivePointer& way, const engine::Vector3& place) {
  const engine::Camera* camera = BehaviourBase::MainCamera()->Camera();
  const auto onScreen = [&](const engine::Vector3& step) {
    return camera->WorldToScreen(place + step) - camera->WorldToScreen(place);
  };
  const engine::Vector3 east = onScreen({0.1f, 0, 0}), north = onScreen({0, 0, 0.1f});
  const float angle = way.pointer->LocalEulerAngles().z / engine::Maths::radiansToDegrees;
  const float x = std::cos(angle), y = std::sin(angle), area = east.x * north.y - north.x * east.y;
  const engine::Vector3 ground{(x * north.y - y * north.x) / area, 0, (y * east.x - x * east.y) / area};
  return ground / ground.Length();
}

}  // namespace Morvik
