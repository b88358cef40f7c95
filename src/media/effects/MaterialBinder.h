#pragma once

#include <string>

#include "engine/objects/Ref.h"
#include "media/effects/HitType.h"

namespace engine {
class PhysicsMaterial;
}  // namespace engine

namespace Morvik {

// The effect of one kind of hit on one material.
struct MaterialBinder {
  int32_t id = 0;  // of the effect
  std::string name;
  Ref<engine::PhysicsMaterial> material;
  HitType hit = HitType::Bullet;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
