/*
 * Shows the critical multiplier of the current weapon and animates its changes. It listens to the
 * collection for a change of weapon and to the current weapon for a change of value.
 * OnChangeCollection moves the second subscription along, and both paths end in OnChange.
 */
#include "projects/minor/krv/screens/ItemCritKRV.h"

#include "combat/weapons/DataWeapon.h"
#include "core/helpers/DecimalMark.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::KRV {

void ItemCritKRV::WhenStarted() {
  weapons_ = ExtensionsBase::GetDatas<DataWeapons>(ReferenceType::Weapons);
  weapons_->OnChangedCollection.Add(this, &ItemCritKRV::OnChangeCollection);
  // The subscription reports later changes, so the present weapon is taken up here.
  OnChangeCollection();
}

void ItemCritKRV::WhenEnabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Open); }

void ItemCritKRV::WhenDisabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate); }

void ItemCritKRV::OnChangeCollection() {
  DataWeapon* current = weapons_->Current();
  // The same weapon again must not be subscribed to twice.
  if (!current || current == currentWeapon_) return;
  if (currentWeapon_) currentWeapon_->OnChangedItem.Remove(this, &ItemCritKRV::OnChange);
  currentWeapon_ = current;
  current->OnChangedItem.Add(this, &ItemCritKRV::OnChange);
  OnChange();
}

void ItemCritKRV::OnChange() {
  const float critical = currentWeapon_->Crit()->current;
  value->SetText(DecimalMark::In(engine::ToText(critical)) + "x");
  // A rise from 1.5 to 1.6 plays Click; a fall, or the same value again, plays Cease. While
  // lastCritical_ is -1 or less, nothing plays.
  if (lastCritical_ > -1)
    UTExtensions::SafeAnimate(view,
                              lastCritical_ < critical ? UIAnimationEvent::Click : UIAnimationEvent::Cease);
  lastCritical_ = critical;
}

void ItemCritKRV::Describe(engine::Type& type) {
  type.Field("value", &ItemCritKRV::value);
  type.Field("view", &ItemCritKRV::view);
}
ENGINE_TYPE(ItemCritKRV)

}  // namespace Morvik::UI::KRV
