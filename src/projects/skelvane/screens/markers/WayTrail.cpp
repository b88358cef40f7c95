/*
 * Projects points of a walking path through the main camera to draw moving dots on it and to lay
 * an arrow beside the player's figure. Show must be called in each frame, since the dots only move
 * when it reads the clock; it adds dots when they are too few and hides those it doesn't need.
 * LayArrow keeps nothing between calls and relies on a way with at least one corner.
 */
#include "projects/skelvane/screens/markers/WayTrail.h"

#include <algorithm>
#include <cmath>
#include <cstddef>

#include "core/services/OptionalServices.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/navigation/NavigationPath.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/screens/markers/WayAhead.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

void WayTrail::Show(const engine::NavigationPath* way) {
  constexpr float fading = 2;  // metres at both ends
  const engine::Camera* camera = Camera();
  const bool isShown = camera && way && !way->corners.empty();
  // Without a camera or a way the end is 0, so the loop hides each dot and touches neither.
  const float end = isShown ? std::min(length, way->Length()) : 0;

  const auto count = static_cast<size_t>(std::ceil(length / gap));
  while (dots_.size() < count) dots_.emplace_back(engine::Instantiate(dot, transform));
  // Each dot runs one gap forward and jumps back to where the dot behind it has just arrived, so
  // the row seems to flow on endlessly.
  float metres = std::fmod(engine::Client::Current().clock.Now() * speed, gap);
  for (engine::Image* each : dots_) {
    each->object->SetActive(metres < end);
    if (metres < end) {
      const engine::Vector2 place = camera->WorldToScreen(way->PlaceAfter(metres)).XY() / Scale();
      As<engine::Rectangle>(each->transform)->SetAnchoredPosition(place);
      each->color = color;
      // Half a metre from either end, 0.5 / 2 leaves a quarter of the opacity, which hides the
      // jump.
      each->color.a *= std::min({1.0f, metres / fading, (end - metres) / fading});
    }
    metres += gap;
  }
}

engine::Vector2 WayTrail::LayArrow(engine::Rectangle* holder, const engine::NavigationPath& way,
                                   float beyond) const {
  constexpr float ahead = 2.5f, farthest = 6, step = 0.25f;  // metres
  constexpr float figure = 90, beside = 150;                 // canvas units from the player's waist
  constexpr float sharply = 60;                              // degrees
  constexpr engine::Vector3 waist{0, 0.9f, 0};
  const engine::Camera* camera = Camera();
  if (!camera) return {};
  const engine::Vector3 start = way.corners.front(), first = way.PlaceAfter(1) - start;
  const engine::Vector3 feet = camera->WorldToScreen(start), middle = camera->WorldToScreen(start + waist);
  engine::Vector3 place;
  for (float metres = 1; metres < farthest; metres += step) {
    const engine::Vector3 next = way.PlaceAfter(metres);
    const bool isPastBend = engine::Maths::Angle(next - start, first) > sharply;
    const float aside = (place - middle).XY().Length() / Scale();
    // The first round can't break, so `place` is set by then. It is still one step behind `next`:
    // a stop at a bend leaves the arrow before it, once it is clear of the figure.
    if (metres > 1 && aside > figure && (isPastBend || (metres > ahead && aside > beside))) break;
    place = camera->WorldToScreen(next);
  }
  const engine::Vector2 arm = (place - feet).XY(), direction = arm.Normalized();
  const float length = As<engine::Rectangle>(holder->Child(0))->AnchoredPosition().x;
  // The holder is drawn back by its arrow's own offset. With an arm of 200 pixels, a scale of 2
  // and an offset of 40 units it lies 120 pixels from the feet, and the arrow at 200.
  const engine::Vector2 moved = arm + direction * ((beyond - length) * Scale());
  holder->SetPosition(feet + engine::Vector3{moved.x, moved.y, 0});
  holder->SetLocalRotation(engine::Quaternion::Euler(0, 0, WayAhead::AngleOf(direction)));
  return direction;
}

// None without one.
const engine::Camera* WayTrail::Camera() {
  IMainCamera* camera = OptionalServices::MainCamera();
  return camera ? camera->Camera() : nullptr;
}

float WayTrail::Scale() const { return object->GetAbove<engine::Canvas>()->Root()->ScaleFactor(); }

void WayTrail::Describe(engine::Type& type) {
  type.Field("dot", &WayTrail::dot);
  type.Field("length", &WayTrail::length);
  type.Field("gap", &WayTrail::gap);
  type.Field("speed", &WayTrail::speed);
  type.Field("color", &WayTrail::color);
}
ENGINE_TYPE(WayTrail)

}  // namespace Morvik
