/*
 * Keeps which weapons of a skin the hero holds, and how far each has come. A change by id alters
 * the weapon's grade first and then chooses the current weapon from what is left.
 */
#include "projects/hero/data/weapons/DataWeaponHero.h"

namespace Morvik {

void DataWeaponHero::Reset(IPayer*) {
  Grade = -1;
  Mark(false);
}

void DataWeaponHero::IncrementGrade(int64_t delta) {
  // From -1 a delta of 1 gives 0, the first grade; a delta of -1 then takes the weapon away again.
  Grade += delta;
  Send();
}

void DataWeaponsHero::Reset() {
  for (DataWeaponHero* weapon : ItemsOf<DataWeaponHero>()) weapon->Reset(nullptr);
  // The weapons were reset silently, so listeners hear of it here, once all are gone.
  Send();
}

DataWeaponHero* DataWeaponsHero::GetByTier(int64_t tier) {
  for (DataWeaponHero* weapon : ItemsOf<DataWeaponHero>()) {
    ReferenceWeaponHero* reference = weapon->Reference();
    if (reference && reference->tier == tier) return weapon;
  }
  return Random();
}

DataWeaponHero* DataWeaponsHero::FirstAvailable() {
  for (DataWeaponHero* weapon : ItemsOf<DataWeaponHero>()) {
    if (weapon->Available()) return weapon;
  }
  return nullptr;
}

DataWeaponHero* DataWeaponsHero::GetWeapon(const std::string& weaponId) {
  return As<DataWeaponHero>(Find(weaponId));
}

void DataWeaponsHero::IncrementGrade(const std::string& weaponId, int32_t delta) {
  DataWeaponHero* weapon = GetWeapon(weaponId);
  if (!weapon) return;
  weapon->IncrementGrade(delta);
  // When none is left, FirstAvailable gives null and no weapon is current.
  SetCurrent(weapon->Available() ? weapon : FirstAvailable());
}

void DataWeaponsHero::SetCurrent(const std::string& weaponId) { SetCurrent(GetWeapon(weaponId)); }

}  // namespace Morvik
