#pragma once

#include "data/records/DataSelectableObjects.h"
#include "projects/hero/data/weapons/ReferenceWeaponHero.h"

namespace Morvik {

// A weapon of one skin. Its grade lasts for a run; only which weapon is the current one is saved.
class DataWeaponHero : public DataSelectableObject {
 public:
  int64_t Grade = 0;  // how often it was picked up again; -1 without it

  bool Available() const { return Grade >= 0; }
  ReferenceWeaponHero* Reference() override { return As<ReferenceWeaponHero>(Data::Reference()); }

  // Takes it away, without a word.
  void Reset(IPayer* payer) override;
  void IncrementGrade(int64_t delta);
};

// The weapons of one skin. Whoever listens hears of each step of a change, so a weapon may already have its
// new grade while another one is still the current one.
class DataWeaponsHero : public DataSelectableObjectsOf<DataWeaponHero, ReferenceType::Weapons> {
 public:
  // Takes all of them away.
  void Reset();
  // The first weapon of that tier, else any one.
  DataWeaponHero* GetByTier(int64_t tier);
  // None, without a word, for an unknown id.
  DataWeaponHero* GetWeapon(const std::string& weaponId);
  // Also makes it the current one, or one that is left when this takes it away. Nothing for an unknown id.
  void IncrementGrade(const std::string& weaponId, int32_t delta);
  // An unknown id leaves no weapon current.
  using DataSelectableObjects::SetCurrent;
  void SetCurrent(const std::string& weaponId);

 private:
  DataWeaponHero* FirstAvailable();
};

}  // namespace Morvik
