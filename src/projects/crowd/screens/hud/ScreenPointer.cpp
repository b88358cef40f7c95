/*
 * Turns a place in the world into a place on the canvas and puts the mark there. PointAt lets Hold
 * pull each axis back from the edges by itself; if either one was pulled, the place counts as out
 * of sight and the rotator is turned.
 */
#include "projects/crowd/screens/hud/ScreenPointer.h"

#include <algorithm>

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
  // The camera gives shares of the screen: 0.5 on a width of 1000 is 500.
  const engine::Vector2 point{seen.x * size.x, seen.y * size.y + lift};
  engine::Vector2 held = point;
  const bool isHeldX = Hold(held.x, size.x, offsetUp.x, offsetDown.x);
  const bool isHeldY = Hold(held.y, size.y, offsetUp.y, offsetDown.y);
  isOnScreen_ = !isHeldX && !isHeldY;

  // The vector leads from the real place back to the held one, that is, away from the target.
  eulerAngles.z = isOnScreen_ ? 0 : engine::Maths::SignedAngle(angle, held - point);
  if (rotator) rotator->SetLocalEulerAngles(eulerAngles);
  rectTransform->SetAnchoredPosition(held);
}

bool ScreenPointer::Hold(float& place, float size, float nearEdge, float farEdge) {
  if (place <= size - farEdge && place >= farEdge) return false;
  // With a size of 1000 and offsets of 128, 950 becomes 872. The max keeps the bounds in order on
  // a screen smaller than both offsets, which std::clamp needs.
  place = std::clamp(place, nearEdge, std::max(nearEdge, size - farEdge));
  return true;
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
