#include "engine/ui/canvas/SecondTaps.h"

#include <algorithm>

#include "engine/device/Screen.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

constexpr double patience = 1;  // seconds, from the tap to the opening, and from there to the next tap

double Now() { return Client::Current().clock.RealNowExact(); }

// A thumb never hits the same pixel twice.
bool IsSamePlace(const Vector2& a, const Vector2& b) {
  constexpr float reach = 0.08f;  // of the screen's shorter side
  const Vector2 screen = Client::Current().Of<Screen>().Size();
  return a.DistanceTo(b) <= reach * std::min(screen.x, screen.y);
}

}  // namespace

void SecondTaps::Press(const Vector2& position, SceneObject* target) {
  last_ = {position, target, Now()};
  std::erase_if(openings_, [&](const Opening& opening) {
    return !opening.object || opening.time + patience <= last_.time ||
           !IsSamePlace(opening.before.position, position);
  });
}

void SecondTaps::Open(SceneObject* object) {
  std::erase_if(openings_, [=](const Opening& opening) { return opening.object == object; });
  const double now = Now();
  if (last_.time >= 0 && now - last_.time <= patience) openings_.push_back({object, now, last_});
}

bool SecondTaps::IsMeantForOther(const SceneObject* target) const {
  return std::ranges::any_of(openings_, [=](const Opening& opening) {
    return opening.object && opening.before.target != target &&
           target->transform->IsBelow(opening.object->transform);
  });
}

}  // namespace engine
