/*
 * Adds skins, a battle animator and a default weapon to what the base loader does for the unit in
 * the hub. Units come from three sides, by Create, by TakeControl and by scattering, and all of
 * them end in Prepare.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "combat/loaders/UnitControlType.h"
#include "combat/loaders/UnitsLoaderBase.h"
#include "engine/objects/Ref.h"

namespace engine {
class AnimatorController;
class SceneObject;
class Texture;
class Transform;
}  // namespace engine

namespace Morvik {

// Makes soldiers on foot of bare models, each with a weapon in hand.
class UnitsLoader : public UnitsLoaderBase {
 public:
  // Set by Prepare in place of baseController.
  Ref<engine::AnimatorController> battleController;
  std::string defaultWeapon = "Weapon_DesertEagle_Name";  // a template of the weapons loader

  engine::SceneObject* Create(int32_t unitId, bool isMine, bool ai) override;
  // Also the skins.
  void Load() override;
  engine::SceneObject* InstantiateUnit(int32_t index, engine::Transform* parent, bool isMine) override;
  void PrepareModelToSpawn(engine::SceneObject* model) override { PrepareUnitModelToControl(model); }
  void PrepareUnitModelToControl(engine::SceneObject* model);

  void SetControlType(engine::SceneObject* model, UnitControlType type);
  void SetMine(engine::SceneObject* model) { GiveToPlayer(model); }
  void SetRemote(engine::SceneObject*) {}

  std::string Description() override;

  static void Describe(engine::Type& type);

 protected:
  void TakeControl(engine::SceneObject* model) override;

 private:
  // The flag only tells the controller whose unit it is; camera and layer come from SetMine.
  void Prepare(engine::SceneObject* model, bool isMine);
  void Arm(engine::SceneObject* model);

  // Filled by Load and handed to each model that InstantiateUnit makes.
  std::vector<Ref<engine::Texture>> skinsContainer_;
};

}  // namespace Morvik
