#pragma once

#include <optional>

#include "engine/maths/Vector2.h"
#include "engine/navigation/NavigationPath.h"

namespace engine {
struct Vector3;
}  // namespace engine

namespace Morvik {

// Which way on the screen the player has to walk, around whatever stands between his unit and a place.
class WayAhead {
 public:
  // None without a unit, a camera or a path.
  std::optional<engine::Vector2> To(const engine::Vector3& place);
  // The same as degrees, counted from the right.
  static float AngleOf(const engine::Vector2& way);

 private:
  engine::NavigationPath path_;  // reused, since it is looked for in each frame
};

}  // namespace Morvik
