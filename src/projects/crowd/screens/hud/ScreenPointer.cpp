#include "projects/crowd/screens/hud/ScreenPointer.h"

#include <algorithm>
#include <limits>

#include "core/helpers/ExtensionMethods.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

void ScreenPointer::PointAt(const engine::Vector3& world, float lift) {
  auto* screen = As<engine::Rectangle>(transform->Parent());
  if (!screen || !MainCamera()) return;
  const engine::Vector2 size = screen->Size();
  const engine::Vector2 seen = ExtensionMethods::From3DToUI(world, MainCamera());
  const engine::Vector2 point{seen.x * size.x, seen.y * size.y + lift};
  engine::Vector2 held = point;
  const bool isHeldX = Hold(held.x, size.x, offsetUp.x, offsetDown.x);
  const bool isHeldY = Hold(held.y, size.y, offsetUp.y, offsetDown.y);
  isOnScreen_ = !isHeldX && !isHeldY;

  eulerAngles.z = isOnScreen_ ? 0 : engine::Maths::SignedAngle(angle, held - point);
  if (rotator) rotator->SetLocalEulerAngles(eulerAngles);
  for (const engine::Rectangle* panel : avoided) {
    if (panel && panel->object->IsActive()) held = Beside(panel, screen, held);
  }
  rectTransform->SetAnchoredPosition(held);
}

bool ScreenPointer::Hold(float& place, float size, float nearEdge, float farEdge) {
  if (place <= size - farEdge && place >= farEdge) return false;
  place = std::clamp(place, nearEdge, std::max(nearEdge, size - farEdge));
  return true;
}

// The shortest way out that doesn't lead to the edge of the screen.
engine::Vector2 ScreenPointer::Beside(const engine::Rectangle* panel, const engine::Rectangle* screen,
                                      engine::Vector2 place) const {
  constexpr float gap = 16;
  const engine::Vector2 size = screen->Size(), own = rectTransform->Size();
  const auto corner = [&](size_t n) {
    return screen->PointToLocal(panel->WorldCorners()[n]).XY() + screen->Pivot().Scaled(size);
  };
  const engine::Vector2 low = corner(0) - engine::Vector2{own.x / 2 + gap, own.y + gap};
  const engine::Vector2 high = corner(2) + engine::Vector2{own.x / 2 + gap, gap};
  if (place.x <= low.x || place.x >= high.x || place.y <= low.y || place.y >= high.y) return place;
  engine::Vector2 nearest = place;
  float shortest = std::numeric_limits<float>::max();
  for (const engine::Vector2& exit : {engine::Vector2{low.x, place.y}, engine::Vector2{high.x, place.y},
                                      engine::Vector2{place.x, low.y}, engine::Vector2{place.x, high.y}}) {
    const float way = (exit - place).Length();
    const bool isFree = exit.x >= offsetUp.x && exit.x <= size.x - offsetDown.x && exit.y >= offsetUp.y &&
                        exit.y <= size.y - offsetDown.y;
    if (!isFree || way >= shortest) continue;
    shortest = way;
    nearest = exit;
  }
  return nearest;
}

void ScreenPointer::Describe(engine::Type& type) {
  type.Field("offsetDown", &ScreenPointer::offsetDown);
  type.Field("offsetUp", &ScreenPointer::offsetUp);
  type.Field("rotator", &ScreenPointer::rotator);
  type.Field("eulerAngles", &ScreenPointer::eulerAngles);
  type.Field("angle", &ScreenPointer::angle);
}
ENGINE_TYPE(ScreenPointer)

}  // namespace Morvik
