/*
 * Builds soldiers in two stages: InstantiateUnit copies a template and dresses it in a skin, then
 * Prepare adds physics, stats, a controller, life and a weapon. The unit from the hub passes only
 * the second stage when TakeControl is called, since it was dressed when it was put on show.
 * Control is given last, once the soldier is complete.
 */
#include "combat/loaders/UnitsLoader.h"

#include "combat/loaders/IWeaponsLoader.h"
#include "combat/pickups/IPickUpItem.h"
#include "combat/weapons/inventory/WeaponSwitcher.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/references/AssetBundleType.h"
#include "data/stats/SettingName.h"
#include "data/stats/SettingsContainer.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/scene/SceneObject.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/SimpleController.h"
#include "units/looks/CustomizationToon.h"
#include "world/levels/IAssetBundlesLoader.h"

namespace Morvik {

std::string UnitsLoader::Description() { return "[UnitsLoader] " + object->name; }

void UnitsLoader::Load() {
  // The skins come first because the base Load may already show the saved unit, and
  // InstantiateUnit dresses that one from this list.
  if (auto* bundles = OptionalServices::AssetBundlesLoader()) {
    const std::vector<engine::Texture*> skins = bundles->GetAll<engine::Texture>(AssetBundleType::SkinsUnits);
    skinsContainer_.assign(skins.begin(), skins.end());
  }
  UnitsLoaderBase::Load();
}

engine::SceneObject* UnitsLoader::InstantiateUnit(int32_t index, engine::Transform* parent, bool isMine) {
  engine::SceneObject* model = UnitsLoaderBase::InstantiateUnit(index, parent, isMine);
  if (model) ExtensionMethods::GetOrAdd<CustomizationToon>(model)->SetValues(skinsContainer_, isMine);
  return model;
}

engine::SceneObject* UnitsLoader::Create(int32_t unitId, bool isMine, bool ai) {
  engine::SceneObject* model = InstantiateUnit(unitId, nullptr, isMine);
  if (!model) return nullptr;
  // A bot run by this client has isMine and ai both true, so its controller is told false here and
  // it gets the AI below. With isMine false, neither the AI nor the player's control is added.
  Prepare(model, isMine && !ai);
  if (isMine) SetControlType(model, ai ? UnitControlType::AI : UnitControlType::Local);
  return model;
}

void UnitsLoader::TakeControl(engine::SceneObject* model) {
  Prepare(model, true);
  SetMine(model);
}

void UnitsLoader::SetControlType(engine::SceneObject* model, UnitControlType type) {
  if (type == UnitControlType::AI) SetAI(model);
  if (type == UnitControlType::Local) SetMine(model);
}

void UnitsLoader::PrepareUnitModelToControl(engine::SceneObject* model) { Prepare(model, false); }

void UnitsLoader::Prepare(engine::SceneObject* model, bool isMine) {
  // Replaces the controller that the model wore in the hub.
  if (auto* animator = model->Get<engine::Animator>()) animator->SetController(battleController);
  AddAnimation(model);
  SetUpBody(ExtensionMethods::GetOrAdd<engine::Body>(model));

  auto* capsule = model->Add<engine::CapsuleCollider>();
  // Half of the height 1.9 is 0.95, so the capsule reaches from the model's origin up to 1.9.
  capsule->SetCenter({0, 0.95f, 0});
  capsule->SetHeight(1.9f);
  capsule->SetMaterial(bodyMaterial);
  AddHead(model);

  auto* stats = model->Add<SettingsContainer>();
  stats->SetSetting(SettingName::Speed, New<Clamper>(1.0f, 4.2f, 6.0f));
  stats->SetSetting(SettingName::HP, New<Clamper>(100.0f));

  // Before it is armed: only the weapon of the player's own unit hears the input.
  ExtensionMethods::GetOrAdd<SimpleController>(model)->SetIsMine(isMine);
  AddLife(model, 0);
  Arm(model);
}

// Arms the unit by the same way as a weapon found in the level: a copy is made at the weapon
// point, turned into a pick-up and taken at once. The controller must already be on the model, as
// it is the one that takes the weapon.
void UnitsLoader::Arm(engine::SceneObject* model) {
  auto* switcher = model->Add<WeaponSwitcher>();
  auto* weapons = OptionalServices::WeaponsLoader();
  engine::SceneObject* weapon =
      weapons ? InstantiateModel(weapons->GetWeaponByName(defaultWeapon), switcher->WeaponPoint()) : nullptr;
  // Without a weapon the unit keeps its empty switcher and stays unarmed.
  if (!weapon) return;
  weapons->PrepareModelToSpawn(weapon);
  weapon->Get<IPickUpItem>()->Interact(model->Get<IUnitController>());
}

void UnitsLoader::Describe(engine::Type& type) {
  type.Field("battleController", &UnitsLoader::battleController);
  type.Field("defaultWeapon", &UnitsLoader::defaultWeapon);
}
ENGINE_TYPE(UnitsLoader)

}  // namespace Morvik
