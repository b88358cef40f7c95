#include "projects/minor/krv/screens/ItemShopKRV.h"

#include <algorithm>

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
#include "media/colors/IColorScheme.h"
#include "media/sound/SoundGetter.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/minor/krv/fight/WeaponKRV.h"
#include "screens/pieces/AdvertWait.h"
#include "screens/rewards/ItemPrice.h"
#include "ui/displays/ImageColorSwitcher.h"
#include "ui/views/UTExtensions.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::UI::KRV {

using Morvik::KRV::WeaponKRV;

void ItemShopKRV::WhenStarted() {
  UTExtensions::SafeSetPress(buyButton, this, &ItemShopKRV::OnBuyClick);
  UTExtensions::SafeSetPress(buyADSButton, this, &ItemShopKRV::OnBuyADSClick);
  UTExtensions::SafeSetComplete(itemButton, this, &ItemShopKRV::TweenItemBtn);
  wait->ended.Add(this, &ItemShopKRV::UpdateState);
  wait->Follow(adsPrice);
}

void ItemShopKRV::Initialize(const Params& parameters) {
  if (weapon_) weapon_->OnChangedItem.Remove(this, &ItemShopKRV::UpdateState);
  weapon_ = parameters.Get<DataWeapon>();
  if (weapon_) weapon_->OnChangedItem.Add(this, &ItemShopKRV::UpdateState);
  // Another weapon may have been bought.
  if (money_) money_->OnChangedItem.Remove(this, &ItemShopKRV::UpdateState);
  money_ = weapon_ ? weapon_->Reference()->price->resource.GetData<DataResource>() : nullptr;
  if (money_) money_->OnChangedItem.Add(this, &ItemShopKRV::UpdateState);
  // So may the only advert for now have been used.
  Weapons()->OnChangedCollection.Remove(this, &ItemShopKRV::UpdateState);
  Weapons()->OnChangedCollection.Add(this, &ItemShopKRV::UpdateState);
  UpdateData();
}

WeaponKRV* ItemShopKRV::Model() { return ResourcesLoader()->Load<WeaponKRV>(weapon_->Reference()->Prefab()); }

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
  ExtensionMethods::SafeSetText(ammoValue, ExtensionMethods::ToFormatNumber(Model()->ammo->max, digitsCount));
  ExtensionMethods::SafeSetText(itemLockLevel, std::to_string(reference->requirement->Level() + 1) + " " +
                                                   ExtensionMethods::Translate(lvlKey));
  UpdateState();
}

void ItemShopKRV::UpdateState() {
  if (!weapon_) return;
  const Clamper* damage = weapon_->Damage();
  const bool isSmall = damage->max * weapon_->Bullets() < 10;
  // With a decimal, or the small damage of a quick weapon would hardly change with an upgrade.
  const auto ofAllPellets = [&](float each) {
    const float all = each * weapon_->Bullets();
    return isSmall ? DecimalMark::In(engine::ToText(ExtensionMethods::Round(all, 1)))
                   : ExtensionMethods::ToFormatNumber(ExtensionMethods::Round(all, 0), digitsCount);
  };
  ExtensionMethods::SafeSetText(damageValue, ofAllPellets(damage->min) + "-" + ofAllPellets(damage->max));
  const Clamper* critical = weapon_->Crit();
  ExtensionMethods::SafeSetText(
      critValue, DecimalMark::In(engine::ToText(critical->min) + "x-" + engine::ToText(critical->max) + "x"));
  UpdatePerSecond();
  const ObjectState state = State();
  for (ImageColorSwitcher* switcher : colorSwitchers) {
    if (switcher) switcher->SetState(state);
  }
  UpdateButtonState();
}

// By which weapons compare: the single shots of a quick one look weak.
void ItemShopKRV::UpdatePerSecond() {
  constexpr float click = 0.4f;  // seconds from one aimed shot to the next
  const WeaponKRV* model = Model();
  const float interval = model->use ? model->cooldown : std::max(model->cooldown, click);
  const Clamper* damage = weapon_->Damage();
  const float shot = (damage->min + damage->max) / 2 * weapon_->Bullets() * (model->TwoHands() ? 2 : 1);
  ExtensionMethods::SafeSetText(
      perSecondValue,
      ExtensionMethods::ToFormatNumber(ExtensionMethods::Round(shot / interval, 0), digitsCount));
}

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
  ExtensionMethods::SafeSetText(itemLevel, grade < 1 ? "" : std::to_string(grade + 1));
  ExtensionMethods::SafeSetGOstate(gradePlace, grade >= 1);
  ExtensionMethods::SafeSetGOstate(ownedPlace, weapon_->Bought());
  SwitchStates();
  const std::string& upgrade = weapon_->IsCurrent() ? upgradeKey : takeKey;
  ExtensionMethods::SafeSetText(buttonHeaderLabel,
                                ExtensionMethods::Translate(weapon_->Bought() ? upgrade : buyKey));
  ExtensionMethods::SafeSetText(advertLabel,
                                ExtensionMethods::Translate(weapon_->IsCurrent() ? advertKey : takeKey));
  if (itemPrice) {
    itemPrice->Initialize({weapon_->Reference()->price});
    // It says why the button beside it is grey.
    const bool isShort = (weapon_->Bought() || HasLevel()) && !IsAffordable();
    ExtensionMethods::SafeSetColor(
        itemPrice->amount, ColorScheme()->GetColor(isShort ? "shop.short" : "text.money", {1, 1, 1, 1}));
  }
  UTExtensions::SafeSetInteractable(buyButton, IsAffordable());
}

void ItemShopKRV::SwitchStates() {
  const bool isUnlocked = HasLevel() || weapon_->Reference()->IsDefault();
  pricePlace->object->SetActive(isUnlocked);
  const bool isForAdvert = weapon_->Bought() && !IsAffordable();
  rectADSPlace->object->SetActive(isForAdvert && IsAdvertReady());
  lockedPlace->object->SetActive(!isUnlocked);
  wait->object->SetActive(isForAdvert && !IsAdvertReady());
}

// The buttons

void ItemShopKRV::TweenItemBtn() {
  if (weapon_ && weapon_->Bought())
    TweenExtensions::TweenScale(itemButton->transform, {this, &ItemShopKRV::OnItemClick});
}

void ItemShopKRV::OnItemClick() {
  Weapons()->SetCurrent(weapon_);
  UpdateState();
}

void ItemShopKRV::OnBuyClick() {
  if (!weapon_) return;
  if (IsAffordable()) {
    purchaseTime_ = engine::Client::Current().clock.RealNow();
    weapon_->Buy(Payer(), false);
  }
  UpdateState();
}

void ItemShopKRV::OnBuyADSClick() {
  // It may have taken the place of the other button, where the second of two quick clicks would start it.
  constexpr float pause = 0.7f;  // seconds
  if (purchaseTime_ && engine::Client::Current().clock.RealNow() - *purchaseTime_ < pause) return;
  adsPrice->Pay(Payer(), {this, &ItemShopKRV::OnAfterADSPay}, 1);
}

void ItemShopKRV::OnAfterADSPay(bool result) {
  if (!result) return;
  if (!weapon_)
    return DebugTools::ErrorTo(DebugSubject::PROG, DebugSubject::DEV3,
                               "[ItemShopKRV]->{0} is Null Data after ADS Pay!", object->name);
  weapon_->Buy(Payer(), true);
  UpdateState();
}

void ItemShopKRV::Describe(engine::Type& type) {
  type.Field("itemName", &ItemShopKRV::itemName);
  type.Field("itemLevel", &ItemShopKRV::itemLevel);
  type.Field("gradePlace", &ItemShopKRV::gradePlace);
  type.Field("ownedPlace", &ItemShopKRV::ownedPlace);
  type.Field("itemLockLevel", &ItemShopKRV::itemLockLevel);
  type.Field("itemIcon", &ItemShopKRV::itemIcon);
  type.Field("itemPrice", &ItemShopKRV::itemPrice);
  type.Field("damageValue", &ItemShopKRV::damageValue);
  type.Field("perSecondValue", &ItemShopKRV::perSecondValue);
  type.Field("critValue", &ItemShopKRV::critValue);
  type.Field("ammoValue", &ItemShopKRV::ammoValue);
  type.Field("buttonHeaderLabel", &ItemShopKRV::buttonHeaderLabel);
  type.Field("buyKey", &ItemShopKRV::buyKey);
  type.Field("upgradeKey", &ItemShopKRV::upgradeKey);
  type.Field("advertLabel", &ItemShopKRV::advertLabel);
  type.Field("advertKey", &ItemShopKRV::advertKey);
  type.Field("takeKey", &ItemShopKRV::takeKey);
  type.Field("lvlKey", &ItemShopKRV::lvlKey);
  type.Field("itemButton", &ItemShopKRV::itemButton);
  type.Field("buyButton", &ItemShopKRV::buyButton);
  type.Field("buyADSButton", &ItemShopKRV::buyADSButton);
  type.Field("pricePlace", &ItemShopKRV::pricePlace);
  type.Field("lockedPlace", &ItemShopKRV::lockedPlace);
  type.Field("rectADSPlace", &ItemShopKRV::rectADSPlace);
  type.Field("wait", &ItemShopKRV::wait);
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
