/*
 * Shows one random bonus and sells it for an advert or for a price. AfterShow() picks the record
 * and the layout, gold boxes or earnings, and UpdateInfo() fills in prices, icon and texts. Both
 * ways of buying store the record in bought_ and end in AfterBuy(), by callback for an advert and
 * directly for a price. A successful purchase queues a notice page and hides the window, while
 * Close() or the exit button starts the expiry of the offer.
 */
#include "projects/merge/screens/boosts/WindowRandomBonusDunmarrow.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IEventsQueue.h"
#include "core/values/Clamper.h"
#include "data/profile/IProfileCommon.h"
#include "economy/bonuses/DataRandomBonuses.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/device/Device.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/merge/screens/pieces/PriceViews.h"
#include "screens/wallet/PayableButton.h"

namespace Morvik {

void WindowRandomBonusDunmarrow::Init() {
  Window::Init();
  // Each layout has its own pair of buttons, and both pairs share the same handlers.
  for (engine::Button* button : {adsButton.Get(), adsButtonGoldBox.Get()}) {
    if (button) button->clicked.Add(this, &WindowRandomBonusDunmarrow::OnAdsButtonClick);
  }
  for (engine::Button* button : {priceButton.Get(), priceButtonGoldBox.Get()}) {
    if (button) button->clicked.Add(this, &WindowRandomBonusDunmarrow::OnPriceButtonClick);
  }
  if (buttonExit) buttonExit->clicked.Add(this, &WindowRandomBonusDunmarrow::OnExitClick);
}

bool WindowRandomBonusDunmarrow::IsGoldBox(DataRandomBonus* bonus) {
  // The kind of bonus is read from its id, so a gold box record must keep "goldbox" in it.
  return engine::Text::Contains(bonus->ReferenceId(), "goldbox");
}

void WindowRandomBonusDunmarrow::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  auto* offered = parameters.Get<DataRandomBonus>();
  // A null offer or a true flag leaves the record from the last showing in place; if there has
  // never been one, the window isn't filled at all.
  if (offered && !parameters.Get<bool>()) dataRandomBonus_ = offered;
  if (!dataRandomBonus_) return;
  const bool isGoldBox = IsGoldBox(dataRandomBonus_);
  ExtensionMethods::SafeSetGOstate(goldBoxButtons, isGoldBox);
  ExtensionMethods::SafeSetGOstate(goldRibbon, !isGoldBox);
  ExtensionMethods::SafeSetGOstate(buttons, !isGoldBox);
  const bool hasAdverts = engine::Client::Current().Of<engine::Device>().IsMobile();
  // A gold box shows these parts on every device; for other bonuses a device that isn't mobile
  // hides them.
  for (engine::Transform* part : gemOffer) ExtensionMethods::SafeSetGOstate(part, isGoldBox || hasAdverts);
  UpdateInfo();
}

void WindowRandomBonusDunmarrow::UpdateInfo() {
  const ReferenceRandomBonus* bonus = dataRandomBonus_->Reference();
  PriceViews::Renew(adsPriceView_, UIItemType::ItemPriceViewEarningPink, priceAdsPlacement,
                    {bonus->adsPrice});
  PriceViews::Renew(priceView_, UIItemType::ItemPriceViewEarningGreen, pricePlacement, {bonus->price});
  for (engine::Button* button : {priceButton.Get(), priceButtonGoldBox.Get()})
    PayableButton::SetPrice(button, bonus->price);
  ExtensionMethods::SafeSetSprite(icon, bonus->icon);
  const std::string info = ExtensionMethods::Translate(bonus->info);
  ExtensionMethods::SafeSetText(textInfo, info);
  ExtensionMethods::SafeSetText(textInfoGoldBox, info);
  ExtensionMethods::SafeSetText(textTitle, ExtensionMethods::Translate(bonus->title));
  ExtensionMethods::SafeSetText(textText, ExtensionMethods::Translate(bonus->text));
}

// From now on the offer stands for a while only.
void WindowRandomBonusDunmarrow::OnExitClick() {
  auto* bonuses = GetDatas<DataRandomBonuses>(ReferenceType::RandomBonuses);
  // Close() comes through here too, and the check keeps a second call from launching the timer
  // again.
  if (!bonuses || bonuses->IsExpiring()) return;
  bonuses->SetExpiring(true);
  bonuses->LaunchTimer();
}

void WindowRandomBonusDunmarrow::Close(float timeout, const Params& parameters) {
  OnExitClick();
  Window::Close(timeout, parameters);
}

void WindowRandomBonusDunmarrow::OnAdsButtonClick() {
  constexpr int32_t warningSeconds = 2;
  if (!dataRandomBonus_) return;
  // An advert for gold boxes buys a fixed record, whichever gold box is shown; for other bonuses
  // it buys the offer itself.
  bought_ = IsGoldBox(dataRandomBonus_)
                ? GetData<DataRandomBonus>(ReferenceType::RandomBonuses, "randomBonuses.goldboxes4")
                : dataRandomBonus_.Get();
  // A missing record ends here quietly. If Buy() accepts, the outcome goes to AfterBuy(); if it
  // refuses, the player gets a two-second warning and the window stays.
  if (!bought_ || bought_->Buy(Payer(), true, {this, &WindowRandomBonusDunmarrow::AfterBuy})) return;
  DebugTools::Error(this, DebugSubject::PROG, "Can't ads bonus: {0}", bought_->Id());
  Event(Message::ShowWarning, {ExtensionMethods::Translate("c_ads_no_video"), warningSeconds});
}

void WindowRandomBonusDunmarrow::OnPriceButtonClick() {
  if (!dataRandomBonus_) return;
  bought_ = dataRandomBonus_;
  // A refused payment closes the window, which also starts the offer's expiry. No callback is
  // passed, so success is handled by the direct call below.
  if (!bought_->Buy(Payer(), false, {})) return Close();
  AfterBuy(true);
}

void WindowRandomBonusDunmarrow::AfterBuy(bool result) {
  // An advert that brought no result leaves the window open for another try.
  if (!result || !bought_) return;
  const ReferenceRandomBonus* bonus = bought_->Reference();
  auto* reward = New<ReferenceRewardUniversal>();
  reward->SetResourceType(ReferenceType::RandomBonuses);
  reward->SetResourceId(bought_->ReferenceId());
  reward->textRight = bonus->info;
  if (IsGoldBox(bought_)) {
    // The count is cut to a whole number, so a current value of 4 gives label_goldbox_x4.
    const auto count = static_cast<int32_t>((*bonus->settings)[SettingName::Count]->current);
    reward->SetTextLeft("label_goldbox_x" + engine::ToText(count));
  }
  if (IEventsQueue* queue = EventsQueue())
    queue->AddToQueue(StaticType::UI, Message::RequestPage, true, {Page::BonusInfo, reward});
  // Not Close(), whose override would start the expiry of an offer just bought.
  Show(false);
}

void WindowRandomBonusDunmarrow::Describe(engine::Type& type) {
  type.Field("adsButton", &WindowRandomBonusDunmarrow::adsButton);
  type.Field("priceButton", &WindowRandomBonusDunmarrow::priceButton);
  type.Field("adsButtonGoldBox", &WindowRandomBonusDunmarrow::adsButtonGoldBox);
  type.Field("priceButtonGoldBox", &WindowRandomBonusDunmarrow::priceButtonGoldBox);
  type.Field("buttons", &WindowRandomBonusDunmarrow::buttons);
  type.Field("goldRibbon", &WindowRandomBonusDunmarrow::goldRibbon);
  type.Field("goldBoxButtons", &WindowRandomBonusDunmarrow::goldBoxButtons);
  type.Field("buttonExit", &WindowRandomBonusDunmarrow::buttonExit);
  type.Field("icon", &WindowRandomBonusDunmarrow::icon);
  type.Field("textInfo", &WindowRandomBonusDunmarrow::textInfo);
  type.Field("textInfoGoldBox", &WindowRandomBonusDunmarrow::textInfoGoldBox);
  type.Field("textTitle", &WindowRandomBonusDunmarrow::textTitle);
  type.Field("textText", &WindowRandomBonusDunmarrow::textText);
  type.Field("priceAdsPlacement", &WindowRandomBonusDunmarrow::priceAdsPlacement);
  type.Field("pricePlacement", &WindowRandomBonusDunmarrow::pricePlacement);
  type.Field("gemOffer", &WindowRandomBonusDunmarrow::gemOffer);
}
ENGINE_TYPE(WindowRandomBonusDunmarrow)

}  // namespace Morvik
