#include "engine/ui/canvas/SecondTaps.h"

#include <algorithm>

#include "engine/device/Screen.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/ClickFilter.h"

namespace engine {

namespace {

constexpr double patience = 1;  // seconds, from the tap to the appearance, and from there to the next tap

double Now() { return Client::Current().clock.RealNowExact(); }

// A thumb never hits the same pixel twice.
bool IsSamePlace(const Vector2& a, const Vector2& b) {
  constexpr float reach = 0.08f;  // of the screen's shorter side
  const Vector2 screen = Client::Current().Of<Screen>().Size();
  return a.DistanceTo(b) <= reach * std::min(screen.x, screen.y);
}

// Windows filter clicks, and so may parts of them.
SceneObject* WindowOf(const SceneObject* target) {
  SceneObject* window = nullptr;
  for (const Transform* place = target ? target->transform : nullptr; place; place = place->Parent()) {
    if (place->object->Get<ClickFilter>()) window = place->object;
  }
  return window;
}

}  // namespace

void SecondTaps::Press(const Vector2& position, SceneObject* target) {
  last_ = {position, WindowOf(target), Now()};
  std::erase_if(appearances_, [&](const Appearance& one) {
    return !one.object || one.time + patience <= last_.time || !IsSamePlace(one.tapped, position);
  });
}

void SecondTaps::Appear(SceneObject* object) {
  std::erase_if(appearances_, [=](const Appearance& one) { return one.object == object; });
  const double now = Now();
  if (last_.time < 0 || now - last_.time > patience) return;
  // Whoever has just tapped in the same window knows what is there.
  const SceneObject* window = WindowOf(object);
  if (!window || last_.window != window) appearances_.push_back({object, now, last_.position});
}

bool SecondTaps::IsMeantForOther(const SceneObject* target) const {
  return std::ranges::any_of(appearances_, [=](const Appearance& one) {
    return one.object && target->transform->IsBelow(one.object->transform);
  });
}

}  // namespace engine
