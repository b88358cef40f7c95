/*
 * Draws the card of one car and runs its purchase by adverts. The first Initialize that brings a
 * car binds the card to it, and from then on changes of the car or of its colours redraw the card
 * through UpdateData. A press on either advert button goes to OnAdsClick, which starts the
 * payment, and AfterPay counts the advert or completes the purchase. OnClick only reports the car
 * to the UI.
 */
#include "projects/traffic/screens/garage/ItemUnitTraffic.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/AdvertRefusal.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/colors/IColorScheme.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::TRAFFIC {

void ItemUnitTraffic::WhenStarted() {
  UTExtensions::SafeSetPress(buttonAds, this, &ItemUnitTraffic::OnAdsClick);
  UTExtensions::SafeSetPress(buttonMain, this, &ItemUnitTraffic::OnAdsClick);
}

void ItemUnitTraffic::Initialize(const Params& parameters) {
  // The handlers are added on the first call with a car alone, so repeated calls don't subscribe
  // twice.
  if (!dataUnit_) {
    dataUnit_ = parameters.Get<DataUnitTraffic>();
    if (!dataUnit_) return;
    object->name = "[ItemUnit] " + dataUnit_->ReferenceId();
    dataUnit_->OnChangedItem.Add(this, &ItemUnitTraffic::UpdateData);
    dataUnit_->Colors->OnChangedCollection.Add(this, &ItemUnitTraffic::UpdateData);
  }
  UpdateData();
}

void ItemUnitTraffic::UpdateData() {
  ReferenceUnitTraffic* reference = dataUnit_->Reference();
  const bool isBought = dataUnit_->Bought;
  SetLocked(!dataUnit_->Unlocked());
  auto* scheme = OptionalServices::ByKey<IColorScheme>(StaticType::ColorSchemeSystem);
  // A rarity of 3 with the default legendaryKey gives "label_legendary_3_bg". If there is no
  // colour scheme service, the default colour is used.
  const std::string key = legendaryKey + std::to_string(dataUnit_->Rare()) + "_bg";
  ExtensionMethods::SafeSetColor(bg, scheme ? scheme->GetColor(key, defaultColorBG) : defaultColorBG);
  ExtensionMethods::SafeSetGOstate(check, dataUnit_->IsCurrent());
  ExtensionMethods::SafeSetGOstate(buttonAds, !isBought && reference->page == PageUnlock::Ads);
  // An unlocked car needs one advert more. A locked one that costs 5, with 2 watched, shows "X3".
  const int64_t advertsLeft = dataUnit_->Unlocked() ? 1 : reference->countAds - dataUnit_->AdsCount;
  ExtensionMethods::SafeSetText(adsCount, "X" + std::to_string(advertsLeft));
  ExtensionMethods::SafeSetGOstate(adsAvailablePlace, !isBought && dataUnit_->Unlocked());
}

void ItemUnitTraffic::SetLocked(bool value) {
  ExtensionMethods::SafeSetSprite(
      icon, value ? dataUnit_->Reference()->GetSprite({"lock"}) : dataUnit_->Portrait());
  ExtensionMethods::SafeSetGOstate(locked, value);
}

void ItemUnitTraffic::OnClick() { ExtensionsBase::Reaction(StaticType::UI, Message::ItemClick, {dataUnit_}); }

void ItemUnitTraffic::OnAdsClick() {
  // The test is needed because buttonMain comes here too, and UpdateData hides only buttonAds when
  // adverts don't apply.
  if (dataUnit_->Bought || dataUnit_->Reference()->page != PageUnlock::Ads) return;
  if (auto* cars = GetDatas<DataUnitsTraffic>(ReferenceType::Units))
    cars->Reference()->PriceAds()->Pay(Payer(), {this, &ItemUnitTraffic::AfterPay}, 1);
}

void ItemUnitTraffic::AfterPay(bool result) {
  auto* cars = GetDatas<DataUnitsTraffic>(ReferenceType::Units);
  if (!result)
    return ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning,
                                    {AdvertRefusal(cars->Reference()->PriceAds())});
  // Asked again because the car may have been obtained between the click and the end of the
  // advert.
  if (dataUnit_->Bought) return;
  // One is enough for a car that runs have unlocked, here as everywhere.
  if (dataUnit_->Unlocked()) {
    dataUnit_->BuyByADS();
  } else {
    dataUnit_->IncrementAds();
  }
  // IncrementAds may leave the car still to be paid for, so it becomes the current one only if
  // Bought now holds.
  if (dataUnit_->Bought) cars->SetCurrent(dataUnit_);
}

void ItemUnitTraffic::Describe(engine::Type& type) {
  type.Field("icon", &ItemUnitTraffic::icon);
  type.Field("check", &ItemUnitTraffic::check);
  type.Field("bg", &ItemUnitTraffic::bg);
  type.Field("defaultColorBG", &ItemUnitTraffic::defaultColorBG);
  type.Field("legendaryKey", &ItemUnitTraffic::legendaryKey);
  type.Field("locked", &ItemUnitTraffic::locked);
  type.Field("buttonAds", &ItemUnitTraffic::buttonAds);
  type.Field("buttonMain", &ItemUnitTraffic::buttonMain);
  type.Field("adsCount", &ItemUnitTraffic::adsCount);
  type.Field("adsAvailablePlace", &ItemUnitTraffic::adsAvailablePlace);
  // WhenStarted binds no button to OnClick. It can be reached by this name instead.
  type.Method("OnClick", &ItemUnitTraffic::OnClick);
}
ENGINE_TYPE(ItemUnitTraffic)

}  // namespace Morvik::UI::TRAFFIC
