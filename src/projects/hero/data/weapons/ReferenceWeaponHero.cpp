/*
 * Describes weapons and their grades to the engine's types, and finds them: a weapon by its kind
 * or id, a grade by its number. GetSettings goes through GetGrade, so a number past the last grade
 * gets the stats of the last one. A grade's settings and the map of kinds are made when first
 * asked for.
 */
#include "projects/hero/data/weapons/ReferenceWeaponHero.h"

#include <algorithm>

#include "media/sound/nodes/SoundNodeBase.h"

namespace Morvik {

Settings* ReferenceWeaponGradeHero::Settings() {
  // Kept once made, so a grade stored without settings gives the same set at each call.
  if (!settings) settings = New<Morvik::Settings>();
  return settings;
}

Clamper* ReferenceWeaponGradeHero::Duration() { return Settings()->Get(SettingName::Duration); }

Clamper* ReferenceWeaponGradeHero::Damage() { return Settings()->Get(SettingName::Damage); }

void ReferenceWeaponGradeHero::Describe(engine::Type& type) {
  type.Stored("settings", &ReferenceWeaponGradeHero::settings);
}
ENGINE_TYPE(ReferenceWeaponGradeHero)
ENGINE_TYPE(ReferenceWeaponGradesHero)

SoundNodeBase* ReferenceWeaponHero::SoundEvent() const { return soundEvent; }

ReferenceWeaponGradeHero* ReferenceWeaponHero::GetGrade(int32_t grade) {
  const auto count = static_cast<int32_t>(grades->items.size());
  // With three grades, 5 becomes place 2 and 1 stays 1. With no grades, count - 1 is -1, and the
  // test below gives null.
  const int32_t place = std::min(grade, count - 1);
  return place >= 0 ? grades->items[place].Get() : nullptr;
}

Settings* ReferenceWeaponHero::GetSettings(int32_t grade) {
  ReferenceWeaponGradeHero* found = GetGrade(grade);
  return found ? found->Settings() : New<Morvik::Settings>();
}

void ReferenceWeaponHero::Check(engine::Faults& faults) {
  // None is also the default, so a weapon whose kind was never set is caught here.
  if (weaponType == WeaponHeroType::None) faults.push_back("A weapon needs a weaponType");
  if (grades->items.empty()) faults.push_back("A weapon needs a grade");
}

void ReferenceWeaponHero::Describe(engine::Type& type) {
  type.Field("projectile", &ReferenceWeaponHero::projectile);
  type.Field("soundEvent", &ReferenceWeaponHero::soundEvent);
  type.Field("battleSprite", &ReferenceWeaponHero::battleSprite);
  type.Field("grades", &ReferenceWeaponHero::grades);
  type.Stored("weaponType", &ReferenceWeaponHero::weaponType);
  type.Stored("tier", &ReferenceWeaponHero::tier);
  type.Rule<&ReferenceWeaponHero::Check>();
}
ENGINE_TYPE(ReferenceWeaponHero)

ReferenceWeaponHero* ReferenceWeaponsHero::GetWeapon(WeaponHeroType weaponType) {
  // Filled from items at the first call that finds any. Later changes to items or to a weaponType
  // don't reach the map.
  if (weapons_.empty()) {
    for (ReferenceWeaponHero* weapon : items) weapons_.set(weapon->weaponType, weapon);
  }
  const Ref<ReferenceWeaponHero>* found = weapons_.find(weaponType);
  return found ? found->Get() : nullptr;
}

ReferenceWeaponHero* ReferenceWeaponsHero::GetWeapon(const std::string& weaponId) {
  return As<ReferenceWeaponHero>(Find(weaponId));
}
ENGINE_TYPE(ReferenceWeaponsHero)

}  // namespace Morvik
