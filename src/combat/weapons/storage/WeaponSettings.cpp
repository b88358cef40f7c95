/*
 * Fills a weapon's data from a dictionary and fetches its icon from an asset bundle when it is
 * first wanted. Load sets the ID, the class and the settings, but neither the name nor the icon,
 * which must be set some other way. The animator controller comes from outside through its setter;
 * WeaponStorage calls it once it has the weapon's class.
 */
#include "combat/weapons/storage/WeaponSettings.h"

#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/references/AssetBundleType.h"
#include "data/stats/Settings.h"
#include "engine/animation/AnimatorController.h"
#include "engine/graphics/Texture.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "world/levels/IAssetBundlesLoader.h"

namespace Morvik {

Settings* WeaponSettings::Settings() { return settings; }

engine::AnimatorController* WeaponSettings::AnimatorController() { return animatorController_; }

void WeaponSettings::SetAnimatorController(engine::AnimatorController* controller) {
  animatorController_ = controller;
}

// Null as long as there is no bundle loader; a sprite once found is kept.
engine::Sprite* WeaponSettings::IconSprite() {
  if (iconSprite_) return iconSprite_;
  if (auto* bundles = OptionalServices::AssetBundlesLoader())
    iconSprite_ = bundles->Get<engine::Sprite>(AssetBundleType::WeaponsTextures, icon);
  return iconSprite_;
}

void WeaponSettings::Load(engine::Dictionary* dictionary) {
  engine::Log::Info(engine::Text::Format("Try load '{0}' from dictionary: '{1}'", name, dictionary->Count()));
  id = engine::Maths::ToInt32(ExtensionsBase::ExtractNumber(dictionary, "id"));
  weaponClass = ExtensionsBase::Extract<Morvik::WeaponClass>(dictionary, "weaponClass");
  // Makes a new object, so whoever still holds the earlier settings does not see the loaded
  // values.
  settings = New<Morvik::Settings>(ExtensionsBase::Extract<std::vector<Value>>(dictionary, "settings"));
}

// The animator controller and the sprite are left out, as both are set at run time.
void WeaponSettings::Describe(engine::Type& type) {
  type.Field("name", &WeaponSettings::name);
  type.Field("id", &WeaponSettings::id);
  type.Field("weaponClass", &WeaponSettings::weaponClass);
  type.Field("settings", &WeaponSettings::settings);
  type.Field("icon", &WeaponSettings::icon);
}
ENGINE_TYPE(WeaponSettings)

}  // namespace Morvik
