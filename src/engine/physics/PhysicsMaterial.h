#pragma once

#include "engine/content/Asset.h"

namespace engine {

// What a surface is made of. Code tells materials apart by their identity.
class PhysicsMaterial : public Asset {
 public:
  static constexpr float usualFriction = 0.6f;  // also of colliders without a material

  float friction = usualFriction;  // 0: like ice
  float bounciness = 0;            // 1: it keeps all its speed

  static void Describe(engine::Type& type);
};

}  // namespace engine
