/*
 * Tells the navigation which box to cut out for an obstacle. Watch compares the box with the place
 * last noted and, if it has moved far enough, notes the new one and starts the rest time again.
 * Hole looks first and then answers with the noted place, not the present one, so that small
 * shifts leave the hole as it was.
 */
#include "engine/navigation/NavigationObstacle.h"

#include "engine/navigation/Navigation.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"

namespace engine {

void NavigationObstacle::WhenEnabled() {
  place_.reset();
  seen_.reset();
  stillFrom_ = 0;
  Client::Current().Of<Navigation>().Add(this);
}

void NavigationObstacle::WhenDisabled() { Client::Current().Of<Navigation>().Remove(this); }

void NavigationObstacle::Watch() {
  constexpr double restTime = 0.5;
  const Shape now = Shape{Shape::Box, center, size}.InWorld(transform);
  // Metres; less isn't worth making tiles anew, least of all for what goes on moving, like a door that opens.
  const float leastMove = seen_ && !(now == *seen_) && !carveOnlyStationary ? 1 : 0.05f;
  seen_ = now;
  if (place_) {
    const Vector3 corner = now.size / 2;
    const auto swing = [&](const Vector3& arm) {
      return (now.rotation * arm).DistanceTo(place_->rotation * arm);
    };
    // The shift of the centre plus that of the end of each half axis, so a turn on the spot counts
    // too: a cube of 2 m turned by 180 degrees about y gives 0 + 2 + 0 + 2 = 4.
    const float moved = now.center.DistanceTo(place_->center) + swing({corner.x, 0, 0}) +
                        swing({0, corner.y, 0}) + swing({0, 0, corner.z});
    if (moved < leastMove && now.HasFormOf(*place_)) return;
    // A mere change of form is noted without a new wait.
    if (moved >= leastMove) stillFrom_ = Client::Current().clock.NowExact() + restTime;
  }
  place_ = now;
}

std::optional<Shape> NavigationObstacle::Hole() {
  if (!carving || IsDestroyed()) return std::nullopt;
  Watch();
  if (carveOnlyStationary && Client::Current().clock.NowExact() < stillFrom_) return std::nullopt;
  return place_;
}

void NavigationObstacle::Describe(engine::Type& type) {
  type.Field("center", &NavigationObstacle::center);
  type.Field("size", &NavigationObstacle::size);
  type.Field("carving", &NavigationObstacle::carving);
  type.Field("carveOnlyStationary", &NavigationObstacle::carveOnlyStationary);
}
ENGINE_TYPE(NavigationObstacle)

}  // namespace engine
