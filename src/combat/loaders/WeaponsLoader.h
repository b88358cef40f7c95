#pragma once

#include <string>

#include "combat/loaders/IWeaponsLoader.h"
#include "combat/loaders/LoaderService.h"
#include "core/services/StaticType.h"
#include "engine/objects/Ref.h"

namespace engine {
class PhysicsMaterial;
class SceneObject;
}  // namespace engine

namespace Morvik {

// Scatters weapons to pick up.
class WeaponsLoader : public LoaderService, public virtual IWeaponsLoader {
 public:
  Ref<engine::PhysicsMaterial> physicMaterial;  // of the weapons as they lie

  Morvik::StaticType StaticType() override { return StaticType::WeaponsLoader; }
  void PrepareModelToSpawn(engine::SceneObject* model) override;
  engine::SceneObject* GetWeaponByName(const std::string& name) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
