#include "projects/crowd/screens/hud/ScreenPointer.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/crowd/screens/hud/PanelContextPlayers.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

// Beside and behind the camera, the picture of a place leaps from one side of the screen to the other as the
// camera moves. So what is there is brought closer to the middle of the view, but not onto the screen.
engine::Vector2 ScreenPointer::Project(engine::Vector3 world) const {
  constexpr float nearest = 0.6f;  // times the distance of the middle: a little below the screen
  const engine::Transform* camera = MainCamera()->Camera()->transform;
  const engine::Vector3 eye = camera->Position(), forward = camera->Forward();
  if (forward.y < 0 && eye.y > world.y) {
    const float middle = (world.y - eye.y) / forward.y, depth = forward.Dot(world - eye);
    const engine::Vector3 center = eye + forward * middle;
    if (depth < nearest * middle)
      world = center + (world - center) * ((1 - nearest) * middle / (middle - depth));
  }
  return ExtensionMethods::From3DToUI(world, MainCamera());
}

void ScreenPointer::PointAt(const engine::Vector3& above, float lift, const engine::Vector3& thing) {
  auto* screen = As<engine::Rectangle>(transform->Parent());
  if (!screen || !MainCamera()) return;
  const engine::Vector2 size = screen->Size();
  point_ = Project(above).Scaled(size);
  const engine::Vector2 point{point_.x, point_.y + lift};
  engine::Vector2 held = point;
  const bool isHeldX = Hold(held.x, size.x, offsetUp.x, offsetDown.x);
  const bool isHeldY = Hold(held.y, size.y, offsetUp.y, offsetDown.y);
  isOnScreen_ = !isHeldX && !isHeldY;

  // Along the edge at which it is held it may go farther than away from it.
  const engine::Vector2 effort{isHeldX && !isHeldY ? 3.0f : 1.0f, isHeldY && !isHeldX ? 3.0f : 1.0f};
  engine::Scratch<Obstacle> obstacles = Obstacles(screen);
  const engine::Vector2 seen = Project(thing).Scaled(size);
  obstacles.push_back(Cover(seen));
  const engine::Vector2 place = Beside(obstacles, size, held, effort);
  Glide(place);
  // On its way it goes round what it must not cover.
  rectTransform->SetAnchoredPosition(Beside(obstacles, size, place_ + lag_, engine::Vector2::One()));
  TurnTo(seen);
}

// Where it would hide the thing itself.
ScreenPointer::Obstacle ScreenPointer::Cover(const engine::Vector2& thing) const {
  constexpr float side = 30, below = 40, above = 16;
  const engine::Vector2 own = Room();
  return {thing - engine::Vector2{own.x / 2 + side, own.y + below},
          thing + engine::Vector2{own.x / 2 + side, above}};
}

// From its own middle, since it may be close to the thing. One that covers it points down, as usual.
void ScreenPointer::TurnTo(const engine::Vector2& thing) {
  constexpr float covered = 30;
  const engine::Vector2 middle{0, rectTransform->Height() * scale_ / 2};
  const engine::Vector2 way = rectTransform->AnchoredPosition() + middle - thing;
  eulerAngles.z = way.Length() < covered ? 0 : engine::Maths::SignedAngle(angle, way);
  if (rotator) rotator->SetLocalEulerAngles(eulerAngles);
}

bool ScreenPointer::Sees(const engine::Vector3& world) const {
  const auto* screen = As<engine::Rectangle>(transform->Parent());
  if (!screen || !MainCamera()) return false;
  const engine::Vector2 size = screen->Size();
  engine::Vector2 seen = ExtensionMethods::From3DToUI(world, MainCamera()).Scaled(size);
  return !Hold(seen.x, size.x, offsetUp.x, offsetDown.x) && !Hold(seen.y, size.y, offsetUp.y, offsetDown.y);
}

// It moves along with what it marks. Where its place leaps to the other side of another mark, it follows so
// that the eye can, too.
void ScreenPointer::Glide(const engine::Vector2& place) {
  constexpr float leap = 30, pace = 9;
  const float rest = std::exp(-pace * engine::Client::Current().clock.Delta());
  if (!isPlaced_) {
    lag_ = {};
  } else if ((place - place_).Length() > leap) {
    lag_ += place_ - place;
  }
  lag_ *= rest;
  scale_ = isPlaced_ ? FinalScale() + (scale_ - FinalScale()) * rest : FinalScale();
  place_ = place;
  isPlaced_ = true;
  rectTransform->SetLocalScale(engine::Vector3::One() * scale_);
}

bool ScreenPointer::Hides(const ScreenPointer* other) const {
  constexpr float size = 40;  // half of what lies on a street
  const engine::Vector2 room = Room(), away = other->point_ - place_;
  return other->IsOnScreen() && std::abs(away.x) < room.x / 2 + size && away.y > -size &&
         away.y < room.y + size;
}

bool ScreenPointer::Hold(float& place, float size, float nearEdge, float farEdge) const {
  if (place <= size - farEdge && place >= farEdge) return false;
  const float low = nearEdge - Overhang(), high = size - farEdge + Overhang();
  place = std::clamp(place, low, std::max(low, high));
  return true;
}

// One in sight belongs to the crowd below it, so those at the edge make room for it. Of two equal ones, the
// later one does.
bool ScreenPointer::GivesWayTo(const ScreenPointer* other, bool isEarlier) const {
  if (isOnScreen_ && (IsOwn() || other->IsOwn())) return !IsOwn();
  if (isOnScreen_ != other->IsOnScreen()) return !isOnScreen_;
  return IsSlight() == other->IsSlight() ? isEarlier : IsSlight();
}

engine::Scratch<ScreenPointer::Obstacle> ScreenPointer::Obstacles(const engine::Rectangle* screen) const {
  constexpr float gap = 16;
  const engine::Vector2 own = Room();
  engine::Scratch<Obstacle> obstacles;
  if (!panel) return obstacles;
  const auto add = [&](const engine::Vector2& low, const engine::Vector2& high) {
    obstacles.push_back(
        {low - engine::Vector2{own.x / 2 + gap, own.y + gap}, high + engine::Vector2{own.x / 2 + gap, gap}});
  };
  const auto avoid = [&](const engine::Rectangle* part) {
    if (!part || !part->object->IsActive() || part->Height() <= 0) return;
    const std::array<engine::Vector3, 4> corners = part->WorldCorners();
    const auto corner = [&](size_t n) {
      return screen->PointToLocal(corners[n]).XY() + screen->Pivot().Scaled(screen->Size());
    };
    add(corner(0), corner(2));
  };
  for (const engine::Rectangle* part : panel->avoided) avoid(part);
  if (panel->avoidedMarks) {
    for (engine::Transform* mark : panel->avoidedMarks->Children()) avoid(As<engine::Rectangle>(mark));
  }
  bool isEarlier = true;
  for (const ScreenPointer* other : panel->Pointers()) {
    if (other == this) isEarlier = false;
    if (!other || other == this || !other->object->IsActive()) continue;
    if ((IsSlight() && other->IsSlight()) || !GivesWayTo(other, isEarlier)) continue;
    const engine::Vector2 room = isOnScreen_ ? other->Room() : other->Reserved();
    // The player's men stand below his.
    const float men = other->IsOwn() ? 150 : 0;
    add(other->place_ - engine::Vector2{room.x / 2, men},
        other->place_ + engine::Vector2{room.x / 2, room.y});
  }
  return obstacles;
}

// The nearest free place that isn't too near to the edge of the screen. Of two it takes the one closer to
// where it is.
engine::Vector2 ScreenPointer::Beside(const engine::Scratch<Obstacle>& obstacles, const engine::Vector2& size,
                                      const engine::Vector2& place, const engine::Vector2& effort) const {
  const auto isHidden = [&](const engine::Vector2& point) {
    return std::ranges::any_of(obstacles, [&](const Obstacle& one) { return one.Hides(point); });
  };
  if (!isHidden(place)) return place;
  engine::Scratch<float> columns, rows;
  columns.push_back(place.x);
  rows.push_back(place.y);
  for (const Obstacle& one : obstacles) {
    columns.insert(columns.end(), {one.low.x, one.high.x});
    rows.insert(rows.end(), {one.low.y, one.high.y});
  }
  const engine::Vector2 low = offsetUp - engine::Vector2::One() * Overhang();
  const engine::Vector2 high = size - offsetDown + engine::Vector2::One() * Overhang();
  std::erase_if(columns, [&](float x) { return x < low.x || x > high.x; });
  std::erase_if(rows, [&](float y) { return y < low.y || y > high.y; });
  engine::Vector2 nearest = place;
  float shortest = std::numeric_limits<float>::max();
  for (const float x : columns) {
    for (const float y : rows) {
      float way = (engine::Vector2{x, y} - place).Scaled(effort).Length();
      if (isPlaced_) way += (engine::Vector2{x, y} - place_).Length() / 4;
      if (way >= shortest || isHidden({x, y})) continue;
      shortest = way;
      nearest = {x, y};
    }
  }
  return nearest;
}

void ScreenPointer::Describe(engine::Type& type) {
  type.Field("offsetDown", &ScreenPointer::offsetDown);
  type.Field("offsetUp", &ScreenPointer::offsetUp);
  type.Field("rotator", &ScreenPointer::rotator);
  type.Field("eulerAngles", &ScreenPointer::eulerAngles);
  type.Field("angle", &ScreenPointer::angle);
  type.Field("sizeAtEdge", &ScreenPointer::sizeAtEdge);
}
ENGINE_TYPE(ScreenPointer)

}  // namespace Morvik
