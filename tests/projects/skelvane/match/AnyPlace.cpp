/*
 * Draws random points from a square around the origin until one lies near walkable ground and a
 * complete path leads to it.
 */
#include "tests/projects/skelvane/match/AnyPlace.h"

#include "engine/navigation/Navigation.h"
#include "engine/scene/Client.h"

namespace Morvik {

engine::Vector3 AnyPlace(const engine::Vector3& there) {
  auto& random = engine::Client::Current().random;
  engine::NavigationPath path;
  for (int32_t i = 0; i < 100; i++) {
    const auto place = engine::Navigation::NearestPoint({random.Float(-38, 38), 0, random.Float(-38, 38)}, 1);
    if (place && engine::Navigation::FindPath(there, *place, path) &&
        path.status == engine::PathStatus::Complete)
      return *place;
  }
  // After a hundred misses the caller gets its own place back.
  return there;
}

}  // namespace Morvik
