/*
 * Answers a weapon's settings by name, from memory if it has read them before and otherwise
 * through the JSON service, and adds the animator controller that fits the weapon's class. If
 * createSettings is set, its start also writes the listed weapons out through the same service.
 */
#include "combat/weapons/storage/WeaponStorage.h"

#include "combat/weapons/IWeaponData.h"
#include "combat/weapons/storage/WeaponAnimatorController.h"
#include "combat/weapons/storage/WeaponSettings.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "data/files/IJsonParcer.h"
#include "data/references/AssetBundleType.h"
#include "engine/animation/AnimatorController.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

using engine::Log;
using engine::Text;

namespace {

// May be null, so both users check it before they call it.
IJsonParcer* Json() { return OptionalServices::JsonParcer(); }

}  // namespace

void WeaponStorage::WhenCreated() {
  object->KeepAcrossScenes();
  PlainService::WhenCreated();
}

void WeaponStorage::WhenStarted() {
  if (!createSettings || !Json()) return;
  for (WeaponSettings* weapon : weapons) {
    if (weapon) Json()->SaveData(weapon, AssetBundleType::Weapons, weapon->name);
  }
}

IWeaponData* WeaponStorage::GetSettings(const std::string& name) {
  Log::Warning(Text::Format("Try get weapon from json: {0}", name), this);
  // Looks only among the weapons read here before; those set up in the weapons list are not
  // searched.
  if (const Ref<WeaponSettings>* known = byName_.find(name)) return known->Get();

  Log::Warning(Text::Format("Get weapon from json: {0}", name), this);
  WeaponSettings* weapon = Json() ? Json()->GetData<WeaponSettings>(AssetBundleType::Weapons, name) : nullptr;
  // A failure is not remembered, so the next call for this name tries to read it again.
  if (!weapon) {
    Log::Error(Text::Format("Weapon '{0}' is NULL!", name), this);
    return nullptr;
  }
  // Runs on after a match, which is what lets a later entry win. Without a match the weapon keeps
  // no controller from here.
  for (WeaponAnimatorController* entry : controllers) {
    if (entry && entry->weaponClass == weapon->weaponClass)
      weapon->SetAnimatorController(entry->animatorController);
  }
  weapons.emplace_back(weapon);
  // Kept under the name that was asked for, not the weapon's own, so the same request finds it
  // again.
  byName_.set(name, weapon);
  return weapon;
}

void WeaponStorage::Describe(engine::Type& type) {
  type.Field("weapons", &WeaponStorage::weapons);
  type.Field("controllers", &WeaponStorage::controllers);
  type.Field("createSettings", &WeaponStorage::createSettings);
}
ENGINE_TYPE(WeaponStorage)

}  // namespace Morvik
