#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceSelectableObject.h"
#include "data/stats/Settings.h"
#include "projects/hero/data/weapons/WeaponHeroType.h"

namespace Morvik {

class Clamper;
class SoundNodeBase;

// The stats of a weapon that was picked up so many times.
class ReferenceWeaponGradeHero : public ReferenceSelectableObject {
 public:
  Ref<Morvik::Settings> settings;

  Morvik::Settings* Settings();
  Clamper* Duration();
  Clamper* Damage();

  static void Describe(engine::Type& type);
};

class ReferenceWeaponGradesHero : public ReferenceCollectionOf<ReferenceWeaponGradeHero> {};

// A weapon of the jumping hero. Its template is the object that he holds.
class ReferenceWeaponHero : public ReferenceSelectableObject {
 public:
  std::string projectile;  // the template of what it throws
  Ref<SoundNodeBase> soundEvent;
  std::string battleSprite = "UI/Icons/Weapons/Axe";  // shown on the hero
  Ref<ReferenceWeaponGradesHero> grades = New<ReferenceWeaponGradesHero>();
  WeaponHeroType weaponType = WeaponHeroType::None;
  int64_t tier = 0;  // chests give a weapon of a tier

  const std::string& Projectile() const { return projectile; }
  SoundNodeBase* SoundEvent() const;
  const std::string& BattleSprite() const { return battleSprite; }
  WeaponHeroType WeaponType() const { return weaponType; }
  int64_t Tier() const { return tier; }
  // From 0. One beyond the last is the last; none for any other number.
  ReferenceWeaponGradeHero* GetGrade(int32_t grade);
  // The stats of that grade; an empty set without one.
  Settings* GetSettings(int32_t grade);

  static void Describe(engine::Type& type);

 private:
  void Check(engine::Faults& faults);
};

class ReferenceWeaponsHero : public ReferenceCollectionOf<ReferenceWeaponHero, ReferenceType::Weapons> {
 public:
  // Of two of a kind the later one; none for a kind or an id that no weapon has.
  ReferenceWeaponHero* GetWeapon(WeaponHeroType weaponType);
  ReferenceWeaponHero* GetWeapon(const std::string& weaponId);

 private:
  engine::Map<WeaponHeroType, Ref<ReferenceWeaponHero>> weapons_;
};

}  // namespace Morvik
