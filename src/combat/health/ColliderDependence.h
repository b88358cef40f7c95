#pragma once

#include <string>

#include "combat/health/ColliderType.h"
#include "engine/objects/Ref.h"

namespace engine {
class Collider;
}  // namespace engine

namespace Morvik {

// How much a hit on one collider of a unit counts.
struct ColliderDependence {
  std::string name;
  Ref<engine::Collider> collider;
  float multiplier = 1;
  ColliderType type = ColliderType::None;

  ColliderType Type() const { return type; }
  // 1 for any collider but its own.
  float GetMultiplier(engine::Collider* hit) const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
