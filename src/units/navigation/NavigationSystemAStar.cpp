/*
 * Answers for a scene without path search: the check of a straight walk throws, while the overload
 * with one point does ask the engine.
 */
#include "units/navigation/NavigationSystemAStar.h"

#include "engine/navigation/Navigation.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"

namespace Morvik {

bool NavigationSystemAStar::GetPoint(const engine::Vector3&, const engine::Vector3&, engine::Vector3&) {
  throw engine::NotImplemented("NavigationSystemAStar::GetPoint");
}

// A miss looks to the caller like a point already on walkable ground.
engine::Vector3 NavigationSystemAStar::GetPoint(const engine::Vector3& point) {
  return engine::Navigation::NearestPoint(point, 5, 1 << engine::Navigation::walkable).value_or(point);
}

ENGINE_TYPE(NavigationSystemAStar)

}  // namespace Morvik
