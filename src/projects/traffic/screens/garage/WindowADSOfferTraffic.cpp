/*
 * Offers one upgrade step of a car's stat for an advert and then leads the player back. AfterShow
 * takes the car and the stat from the request and fills the window. OnADSBuy starts the payment,
 * and OnAfterPay either reports the refusal or redraws the stat and plays a last animation, whose
 * end calls OnBackClick. Close goes through OnBackClick too, so the choice of the next page is
 * made in one place.
 */
#include "projects/traffic/screens/garage/WindowADSOfferTraffic.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/AdvertRefusal.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/screens/garage/ItemUnitUpgradeTraffic.h"
#include "ui/pages/IUI.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::TRAFFIC {

void WindowADSOfferTraffic::WhenStarted() {
  WindowCarTraffic::WhenStarted();
  UTExtensions::SafeSetPress(buttonClose, this, &WindowADSOfferTraffic::OnBackClick);
  UTExtensions::SafeSetPress(buttonADSBuy, this, &WindowADSOfferTraffic::OnADSBuy);
}

void WindowADSOfferTraffic::AfterShow(const Params& parameters) {
  WindowCarTraffic::AfterShow(parameters);
  carSetting_ = parameters.Get<DataSettingTraffic>();
  isFromGarage_ = UI()->LastPage() == Page::Shop;
  // OnAfterPay switches this button off after a paid grade, so each show has to switch it on
  // again.
  ExtensionMethods::SafeSetGOstate(buttonADSBuy, true);
  // Taken before either check, so a request that lacks both the car and the stat has both logged.
  const bool hasCar = TakeCar(parameters);
  if (!carSetting_) Complain("Car Setting Data");
  if (!hasCar || !carSetting_) return OnBackClick();
  UpdateData();
  OpenViews();
}

void WindowADSOfferTraffic::UpdateData() {
  ShowCar(titleCarName);
  const engine::Color color = RareColor();
  ExtensionMethods::SafeSetText(title, ExtensionMethods::Translate(RareKey()));
  ExtensionMethods::SafeSetColor(title, color);
  ExtensionMethods::SafeSetColor(imageCarBack, color);
  TintEffects(color);
  if (!characterItem) return;
  // Set before Initialize, so the item has the flag by the time it gets its data.
  characterItem->SetByADSRequest(true);
  characterItem->Initialize({carSetting_, carData});
}

void WindowADSOfferTraffic::OnADSBuy() {
  if (!carSetting_ || carSetting_->MaxGrade()) return;
  // Reaction calls this method without a press, so the button's state has to be tested here as
  // well.
  if (buttonADSBuy && !buttonADSBuy->object->IsActiveSelf()) return;  // one advert is one grade
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Click);
  carSetting_->LevelUp(Payer(), true, {this, &WindowADSOfferTraffic::OnAfterPay});
}

void WindowADSOfferTraffic::OnAfterPay(bool result) {
  if (!result) {
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
    return ExtensionsBase::Reaction(StaticType::UI, Message::Warning,
                                    {AdvertRefusal(carSetting_->AdvertPrice())});
  }
  if (!OnScreen()) return;  // he has left during the advert
  ExtensionMethods::SafeSetGOstate(buttonADSBuy, false);
  UpdateData();
  // If the animation can't be started, no completion will come to lead the player on, so he is
  // sent back at once.
  if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Custom1)) OnBackClick();
}

void WindowADSOfferTraffic::OnViewComplete(UTView* source, UIAnimationEvent event) {
  WindowCarTraffic::OnViewComplete(source, event);
  if (event == UIAnimationEvent::Custom1) OnBackClick();
}

void WindowADSOfferTraffic::OnBackClick() {
  if (isFromGarage_) return ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Shop});
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::Upgrade, Page::Base, carData, Page::ADSOffer});
}

// The upgrades need to know the car, however he leaves.
void WindowADSOfferTraffic::Close(float, const Params&) { OnBackClick(); }

void WindowADSOfferTraffic::Reaction(Message message, const Params& parameters) {
  WindowCarTraffic::Reaction(message, parameters);
  if (message != Message::ButtonClicked || !OnScreen() ||
      parameters.Get<std::string>() != "adsoffer.choose_ads_upgrade_or_close")
    return;
  // A draw of 0.7 takes the advert; 0.5 or less, such as 0.3, goes back.
  if (ExtensionMethods::GetRandomF(1) > 0.5f) {
    OnADSBuy();
  } else {
    OnBackClick();
  }
}

void WindowADSOfferTraffic::Describe(engine::Type& type) {
  type.Field("buttonClose", &WindowADSOfferTraffic::buttonClose);
  type.Field("buttonADSBuy", &WindowADSOfferTraffic::buttonADSBuy);
  type.Field("imageCarBack", &WindowADSOfferTraffic::imageCarBack);
  type.Field("title", &WindowADSOfferTraffic::title);
  type.Field("titleCarName", &WindowADSOfferTraffic::titleCarName);
  type.Field("characterItem", &WindowADSOfferTraffic::characterItem);
}
ENGINE_TYPE(WindowADSOfferTraffic)

}  // namespace Morvik::UI::TRAFFIC
