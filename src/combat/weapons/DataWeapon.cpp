/*
 * Keeps a weapon's grade and critical bonus, and works out its damage and critical strike from the
 * reference stats on each call. The reference itself is never changed: Damage and Crit return new
 * Clampers. Purchases and bonus changes end in Send, while losing the weapon doesn't.
 */
#include "combat/weapons/DataWeapon.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"

namespace Morvik {

void DataWeapon::SetDefaults() {
  DataSelectableObject::SetDefaults();
  // The current weapon starts as owned, at grade 0.
  grade_ = IsCurrent() ? 0 : -1;
}

void DataWeapon::SetBought(bool bought) {
  if (!bought) {
    grade_ = -1;
  } else if (!Bought()) {
    grade_ = 0;
    Send();
  }
}

bool DataWeapon::BuySelf(IPayer* payer, bool force) {
  ReferenceWeapon* reference = Reference();
  // Payment is tried even when forced, and before the grade rises, so the price is that of the
  // present grade.
  const bool isPaid = reference && reference->price && reference->price->Pay(payer, {}, 1);
  if (!isPaid && !force) return false;
  if (DataSelectableObjects* weapons = DataCollection()) weapons->SetCurrent(this);
  // A first purchase goes from -1 to 0, an upgrade from 0 to 1.
  grade_++;
  Send();
  return true;
}

Clamper* DataWeapon::Stat(SettingName name) {
  ReferenceWeapon* reference = Reference();
  return reference ? reference->settings->Get(name) : Clamper::Zero();
}

Clamper* DataWeapon::Damage() {
  // At grade 2 the factor is 1.21, so a base of 10 becomes 12.1.
  const float factor = std::pow(1.1f, static_cast<float>(PriceDependenceValue()));
  const auto grown = [&](float value) { return ExtensionMethods::Round(value * factor, 2); };
  const Clamper* base = Stat(SettingName::Damage);
  return New<Clamper>(grown(base->min), grown(base->current), grown(base->max));
}

Clamper* DataWeapon::Crit() {
  const Clamper* base = Stat(SettingName::CriticalStrike);
  const float max =
      ExtensionMethods::Round(base->max * std::pow(1.05f, static_cast<float>(PriceDependenceValue())), 0);
  auto* crit = New<Clamper>(base->min, base->min + critDelta_, max);
  crit->Clamp();
  return crit;
}

void DataWeapon::IncrementCrit(float delta) {
  const Clamper* crit = Crit();
  // Keeps the bonus between 0 and the width of the range at this grade.
  critDelta_ = std::max(0.0f, std::min(critDelta_ + delta, crit->max - crit->min));
  Send();
}

void DataWeapon::Keys(RecordKeys& keys) {
  DataSelectableObject::Keys(keys);
  keys("grade", grade_);
  keys("crit", critDelta_);
}

}  // namespace Morvik
