/*
 * Builds a working weapon out of the object it sits on, adding the components that are absent and
 * setting up those present. Stats come first, because the logic that WeaponBehavior::Init makes
 * reads the magazine stat to decide whether it counts rounds. The buff interactor comes after the
 * weapon, since it needs the weapon as its subscriber.
 */
#include "combat/weapons/firing/WeaponInitializer.h"

#include "combat/pickups/BuffInteractor.h"
#include "combat/pickups/BuffInteractorType.h"
#include "combat/weapons/firing/WeaponBehavior.h"
#include "combat/weapons/inventory/IInventory.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "data/stats/SettingsContainer.h"
#include "engine/objects/Type.h"
#include "media/effects/EffectSettings.h"
#include "media/effects/EffectTarget.h"
#include "units/animation/hands/HandsAnimation.h"

namespace Morvik {

namespace {

struct DefaultStat {
  SettingName name;
  float min, current, max;
};

// In the order min, current, max. With RPM 120 a shot is possible every 60 / 120 = 0.5 seconds,
// and a reserve of 42 refills the magazine of 7 six times.
constexpr DefaultStat defaultStats[] = {
    {SettingName::Scope, 0, 100, 100}, {SettingName::RPM, 0, 120, 120}, {SettingName::Damage, 10, 10, 15},
    {SettingName::Cooldown, 0, 1, 1},  {SettingName::Cage, 0, 7, 7},    {SettingName::Ammunition, 0, 42, 42}};

}  // namespace

Settings* WeaponInitializer::Settings() const { return settings; }

void WeaponInitializer::SetSettings(Morvik::Settings* value) { settings = value; }

IInventory* WeaponInitializer::Inventory() const { return inventory_; }

// Call it before Init, which hands the link on to the weapon's logic.
void WeaponInitializer::SetInventory(IInventory* inventory) { inventory_ = inventory; }

void WeaponInitializer::Init(WeaponType type, HitType hit) {
  this->type = type;
  this->hit = hit;
  Init();
}

void WeaponInitializer::Init() {
  auto* container = ExtensionMethods::GetOrAdd<SettingsContainer>(object);
  // An authored field is never none: left out, it is a set without stats.
  if (settings && settings->Count() > 0) container->SetSettings(settings);
  for (const DefaultStat& stat : defaultStats) {
    // A max under 0.1 counts as a missing stat. A Damage with max 30 stays as it is, while a Cage
    // with max 0 becomes 7 of 7.
    if (container->GetSetting(stat.name)->max < 0.1f)
      container->SetSetting(stat.name, New<Clamper>(stat.min, stat.current, stat.max));
  }

  auto* weapon = ExtensionMethods::GetOrAdd<WeaponBehavior>(object);
  weapon->Init(type, hit, inventory_);
  if (needAnimation) ExtensionMethods::GetOrAdd<HandsAnimation>(object)->Init();

  auto* buffs = ExtensionMethods::GetOrAdd<BuffInteractor>(object);
  buffs->SetType(BuffInteractorType::Weapon);
  buffs->AddSubscriber(weapon);
  ExtensionMethods::GetOrAdd<EffectSettings>(object)->SetEffect(EffectTarget::Shot, 0, {});
}

// The inventory isn't among the fields, so code has to set it.
void WeaponInitializer::Describe(engine::Type& type) {
  type.Field("type", &WeaponInitializer::type);
  type.Field("hit", &WeaponInitializer::hit);
  type.Field("settings", &WeaponInitializer::settings);
  type.Field("needAnimation", &WeaponInitializer::needAnimation);
  type.Field("keepsType", &WeaponInitializer::keepsType);
  type.Method("Init", static_cast<void (WeaponInitializer::*)()>(&WeaponInitializer::Init));
}
ENGINE_TYPE(WeaponInitializer)

}  // namespace Morvik
