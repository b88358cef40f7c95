/*
 * Each frame walks the enemies whose input is on and lets PointAt place an arrow for those outside
 * the rectangle. The arrows are a pool that grows on demand and is handed out anew in each frame,
 * so an arrow doesn't belong to one hunter.
 */
#include "projects/traffic/screens/run/HunterArrows.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/traffic/pursuit/GameControllerPursuit.h"
#include "projects/traffic/pursuit/VehiclePursuit.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

using engine::Vector2;

void HunterArrows::EachFrame() {
  const auto* game = OptionalServices::ByKey<GameControllerPursuit>(StaticType::GameManager);
  if (!game || !arrow || !MainCamera()) return;
  size_t used = 0;
  for (const VehiclePursuit* hunter : game->Enemies()) {
    if (!hunter || !hunter->InputOn) continue;
    if (used == arrows_.size()) arrows_.emplace_back(engine::Instantiate(arrow, transform));
    // PointAt adds 1 or 0: a hunter within the rectangle leaves the arrow to the next one, and
    // what is left over is switched off below.
    used += PointAt(hunter->rigidbody->DrawnPosition(), arrows_[used]);
  }
  for (size_t i = 0; i < arrows_.size(); i++) arrows_[i]->object->SetActive(i < used);
}

bool HunterArrows::PointAt(const engine::Vector3& hunter, engine::Rectangle* mark) const {
  const auto* own = As<engine::Rectangle>(transform);
  const auto* screen = As<engine::Rectangle>(transform->Parent());
  const Vector2 seen = ExtensionMethods::From3DToUI(hunter, MainCamera()) - Vector2{0.5f, 0.5f};
  const Vector2 place = seen.Scaled(screen->Size()) - own->AnchoredPosition(), half = own->Size() / 2;
  // Above 1 means out of the rectangle. With half at 400 by 200 and place at 800, 100 it is 2, so
  // the mark goes to 400, 50, on the right edge in the same direction. The rectangle needs a size
  // above zero.
  const float outside = std::max(std::abs(place.x) / half.x, std::abs(place.y) / half.y);
  mark->SetAnchoredPosition(place / std::max(outside, 1.0f));
  mark->SetLocalEulerAngles({0, 0, std::atan2(place.y, place.x) * engine::Maths::radiansToDegrees});
  return outside > 1;
}

void HunterArrows::Describe(engine::Type& type) { type.Field("arrow", &HunterArrows::arrow); }
ENGINE_TYPE(HunterArrows)

}  // namespace Morvik
