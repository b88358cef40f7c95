#pragma once

#include "combat/weapons/ReferenceWeapon.h"
#include "data/records/DataSelectableObjects.h"

namespace Morvik {

// A weapon of the player, with its grade and the bonus to its critical strike.
class DataWeapon : public DataSelectableObject {
 public:
  ReferenceWeapon* Reference() override { return As<ReferenceWeapon>(Data::Reference()); }
  DataSelectableObjects* DataCollection() override {
    return As<DataSelectableObjects>(Data::DataCollection());
  }

  // -1 until it is bought, then the number of its upgrades. The setter tells nobody.
  int64_t Grade() const { return grade_; }
  void SetGrade(int64_t grade) { grade_ = grade; }
  bool Bought() const { return grade_ >= 0; }
  // Tells only of a purchase.
  void SetBought(bool bought);
  int64_t PriceDependenceValue() override { return Bought() ? grade_ : 0; }
  // Buys or upgrades it, and chooses it. When forced, also if the price can't be paid.
  bool Buy(IPayer* payer, bool forced) { return BuySelf(payer, forced); }
  bool BuySelf(IPayer* payer, bool force);

  // New values, as they are at its grade; the current critical strike holds the bonus.
  Clamper* Damage();
  Clamper* Crit();
  float Bullets() { return Stat(SettingName::Count)->current; }
  float Radius() { return Stat(SettingName::Radius)->current; }
  float CritDelta() const { return critDelta_; }
  void IncrementCrit(float delta);

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;

 private:
  Clamper* Stat(SettingName name);

  float critDelta_ = 0;
  int64_t grade_ = 0;
};

class DataWeapons : public DataSelectableObjectsOf<DataWeapon, ReferenceType::Weapons> {};

}  // namespace Morvik
