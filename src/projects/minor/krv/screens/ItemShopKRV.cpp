/*
 * Shows one weapon with its price and lets the player buy, upgrade or select it. Initialize ties
 * the item to a weapon and to the resource that its price is paid in, and a change in either runs
 * UpdateState. That rewrites the numbers, picks one state for the colours and goes on to the
 * buttons, where a wait for the advert may start. The buttons act on the weapon and then call
 * UpdateState themselves.
 */
#include "projects/minor/krv/screens/ItemShopKRV.h"

#include "combat/weapons/DataWeapon.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/DecimalMark.h"
#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/sound/SoundGetter.h"
#include "media/tweens/TweenExtensions.h"
#include "screens/rewards/ItemPrice.h"
#include "ui/displays/ImageColorSwitcher.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::KRV {

void ItemShopKRV::WhenStarted() {
  UTExtensions::SafeSetPress(buyButton, this, &ItemShopKRV::OnBuyClick);
  UTExtensions::SafeSetPress(buyADSButton, this, &ItemShopKRV::OnBuyADSClick);
  UTExtensions::SafeSetComplete(itemButton, this, &ItemShopKRV::TweenItemBtn);
}

void ItemShopKRV::Initialize(const Params& parameters) {
  // Unsubscribing comes before the new weapon is stored. Otherwise the old one would go on
  // refreshing this item, and the same weapon given twice would refresh it twice.
  if (weapon_) weapon_->OnChangedItem.Remove(this, &ItemShopKRV::UpdateState);
  weapon_ = parameters.Get<DataWeapon>();
  if (weapon_) weapon_->OnChangedItem.Add(this, &ItemShopKRV::UpdateState);
  // Another weapon may have been bought.
  if (money_) money_->OnChangedItem.Remove(this, &ItemShopKRV::UpdateState);
  // A null weapon gives null money, so the item then listens to nothing, and UpdateData leaves the
  // earlier texts as they are.
  money_ = weapon_ ? weapon_->Reference()->price->resource.GetData<DataResource>() : nullptr;
  if (money_) money_->OnChangedItem.Add(this, &ItemShopKRV::UpdateState);
  UpdateData();
}

DataWeapons* ItemShopKRV::Weapons() {
  if (!weapons_) weapons_ = GetDatas<DataWeapons>(ReferenceType::Weapons);
  return weapons_;
}

// What it shows

void ItemShopKRV::UpdateData() {
  if (!weapon_) return;
  ReferenceWeapon* reference = weapon_->Reference();
  ExtensionMethods::SafeSetText(itemName, ExtensionMethods::Translate(reference->GetString({"name"})));
  ExtensionMethods::SafeSetSprite(itemIcon, reference->Icon());
  // Levels count from 0 and are shown from 1: a required level of 4 reads as 5.
  ExtensionMethods::SafeSetText(itemLockLevel, std::to_string(reference->requirement->Level() + 1) + " " +
                                                   ExtensionMethods::Translate(lvlKey));
  UpdateState();
}

void ItemShopKRV::UpdateState() {
  if (!weapon_) return;
  const Clamper* damage = weapon_->Damage();
  // Damage is held for one pellet and shown for the whole shot: 10 to 15 with 8 bullets gives
  // 80-120. The product is formatted, not the single value, so digitsCount applies to the total.
  const auto ofAllPellets = [&](float each) {
    return ExtensionMethods::ToFormatNumber(each * weapon_->Bullets(), digitsCount);
  };
  ExtensionMethods::SafeSetText(damageValue, ofAllPellets(damage->min) + "-" + ofAllPellets(damage->max));
  const Clamper* critical = weapon_->Crit();
  ExtensionMethods::SafeSetText(
      critValue, DecimalMark::In(engine::ToText(critical->min) + "x-" + engine::ToText(critical->max) + "x"));
  const ObjectState state = State();
  for (ImageColorSwitcher* switcher : colorSwitchers) {
    if (switcher) switcher->SetState(state);
  }
  UpdateButtonState();
}

// The order of the tests decides, as several can hold at once. A weapon in hand stays stateUsed
// even when its upgrade is affordable, and the advert counts only when the money is short. Needs a
// weapon; UpdateState checks that before it calls.
ObjectState ItemShopKRV::State() {
  if (!weapon_->Bought() && !HasLevel()) return stateLocked;
  if (weapon_->IsCurrent()) return stateUsed;
  if (IsAffordable()) return statePriced;
  return IsAdvertReady() ? stateADS : stateCommon;
}

bool ItemShopKRV::IsAffordable() { return weapon_->Reference()->price->Check(Payer(), 1); }

bool ItemShopKRV::HasLevel() { return weapon_->Reference()->requirement->Check(Payer()); }

bool ItemShopKRV::IsAdvertReady() { return adsPrice->Requirement()->Check(Payer()); }

void ItemShopKRV::UpdateButtonState() {
  const int64_t grade = weapon_->Grade();
  // Grade 0 shows no number and grade 1 shows 2, so the label first appears with the second grade.
  ExtensionMethods::SafeSetText(itemLevel, grade < 1 ? "" : std::to_string(grade + 1));
  SwitchStates();
  // UpdateButtonState runs at each change of money or weapon, so the running check keeps a second
  // wait from starting beside the first. SwitchStates has gone before, because the wait looks at
  // whether rectADSPlace is already on.
  if (object->IsActive() && !adsTimerPlay_.IsRunning() && weapon_->Bought() && !IsAffordable())
    Start(PlayADSTime(), &adsTimerPlay_);
  ExtensionMethods::SafeSetText(buttonHeaderLabel,
                                ExtensionMethods::Translate(weapon_->Bought() ? upgradeKey : buyKey));
  if (itemPrice) itemPrice->Initialize({weapon_->Reference()->price});
  // The button follows the money alone; OnBuyClick asks again before it buys.
  UTExtensions::SafeSetInteractable(buyButton, IsAffordable());
}

void ItemShopKRV::SwitchStates() {
  // A default weapon counts as unlocked whatever the player's level. The price and the lock take
  // opposite values, so exactly one of them is switched on.
  const bool isUnlocked = HasLevel() || weapon_->Reference()->IsDefault();
  pricePlace->object->SetActive(isUnlocked);
  rectADSPlace->object->SetActive(weapon_->Bought() && !IsAffordable() && IsAdvertReady());
  lockedPlace->object->SetActive(!isUnlocked);
}

// Waits for the end of the advert's cooldown.
Routine ItemShopKRV::PlayADSTime() {
  while (!IsAdvertReady() && !rectADSPlace->object->IsActiveSelf()) co_await Seconds(1);
  // The conditions are worked out afresh, since money may have come in during the wait and the
  // advert is then not offered.
  SwitchStates();
}

// The buttons

void ItemShopKRV::TweenItemBtn() {
  // Selecting happens in OnItemClick, when the scaling ends. A weapon not yet bought gets neither
  // the tween nor the selection.
  if (weapon_ && weapon_->Bought())
    TweenExtensions::TweenScale(itemButton->transform, {this, &ItemShopKRV::OnItemClick});
}

void ItemShopKRV::OnItemClick() {
  Weapons()->SetCurrent(weapon_);
  UpdateState();
}

void ItemShopKRV::OnBuyClick() {
  if (!weapon_) return;
  if (IsAffordable()) weapon_->Buy(Payer(), false);
  UpdateState();
}

// Nothing is bought here: the outcome comes to OnAfterADSPay, possibly after the item has been
// given another weapon or none.
void ItemShopKRV::OnBuyADSClick() { adsPrice->Pay(Payer(), {this, &ItemShopKRV::OnAfterADSPay}, 1); }

void ItemShopKRV::OnAfterADSPay(bool result) {
  // An advert that was not paid out leaves the weapon and the display as they were.
  if (!result) return;
  if (!weapon_)
    return DebugTools::ErrorTo(DebugSubject::PROG, DebugSubject::DEV3,
                               "[ItemShopKRV]->{0} is Null Data after ADS Pay!", object->name);
  // No check of the money here, as the advert stands in for it; the flag is true, where OnBuyClick
  // passes false.
  weapon_->Buy(Payer(), true);
  UpdateState();
}

void ItemShopKRV::Describe(engine::Type& type) {
  type.Field("itemName", &ItemShopKRV::itemName);
  type.Field("itemLevel", &ItemShopKRV::itemLevel);
  type.Field("itemLockLevel", &ItemShopKRV::itemLockLevel);
  type.Field("itemIcon", &ItemShopKRV::itemIcon);
  type.Field("itemPrice", &ItemShopKRV::itemPrice);
  type.Field("damageValue", &ItemShopKRV::damageValue);
  type.Field("critValue", &ItemShopKRV::critValue);
  type.Field("buttonHeaderLabel", &ItemShopKRV::buttonHeaderLabel);
  type.Field("buyKey", &ItemShopKRV::buyKey);
  type.Field("upgradeKey", &ItemShopKRV::upgradeKey);
  type.Field("lvlKey", &ItemShopKRV::lvlKey);
  type.Field("itemButton", &ItemShopKRV::itemButton);
  type.Field("buyButton", &ItemShopKRV::buyButton);
  type.Field("buyADSButton", &ItemShopKRV::buyADSButton);
  type.Field("pricePlace", &ItemShopKRV::pricePlace);
  type.Field("lockedPlace", &ItemShopKRV::lockedPlace);
  type.Field("rectADSPlace", &ItemShopKRV::rectADSPlace);
  type.Field("colorSwitchers", &ItemShopKRV::colorSwitchers);
  type.Field("stateCommon", &ItemShopKRV::stateCommon);
  type.Field("stateUsed", &ItemShopKRV::stateUsed);
  type.Field("stateLocked", &ItemShopKRV::stateLocked);
  type.Field("stateADS", &ItemShopKRV::stateADS);
  type.Field("statePriced", &ItemShopKRV::statePriced);
  type.Field("adsPrice", &ItemShopKRV::adsPrice);
  type.Field("digitsCount", &ItemShopKRV::digitsCount);
  type.Field("buySound", &ItemShopKRV::buySound);
  type.Field("view", &ItemShopKRV::view);
}
ENGINE_TYPE(ItemShopKRV)

}  // namespace Morvik::UI::KRV
