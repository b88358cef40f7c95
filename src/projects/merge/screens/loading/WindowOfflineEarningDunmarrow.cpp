/*
 * Shows what was earned during an absence and pays it out through GetOfflineEarning, whose second
 * argument names the way of payment. The buttons ask for the advert or gem payment, while
 * AfterHide asks for the usual one if isGetReward_ is still false. AfterShow must run first, as it
 * fetches the slots that the handlers read.
 */
#include "projects/merge/screens/loading/WindowOfflineEarningDunmarrow.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/screens/pieces/PriceViews.h"
#include "screens/wallet/PayableButton.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowOfflineEarningDunmarrow::WhenCreated() {
  Window::WhenCreated();
  UTExtensions::SafeSetPress(btnADS, this, &WindowOfflineEarningDunmarrow::OnAdsButtonClick);
  UTExtensions::SafeSetPress(btnGem, this, &WindowOfflineEarningDunmarrow::OnGemButtonClick);
}

void WindowOfflineEarningDunmarrow::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  dataSlots_ = GetDatas<DataSlots>(ReferenceType::Slots);
  // Reset at each showing, or a reward taken the last time would keep the usual payment from being
  // made this time.
  isGetReward_ = false;
  if (dataSlots_) UpdateInfo();
}

void WindowOfflineEarningDunmarrow::UpdateInfo() {
  const double earned = dataSlots_->GetOfflineEarningValue();
  // This is the amount as GetOfflineEarningValue returns it; nothing is multiplied here for the
  // advert or the gems.
  ExtensionMethods::SafeSetText(txtMoneyAmount, "+" + ExtensionMethods::ToFormatNumber(earned, 6, false));
  ReferenceSlots* prices = dataSlots_->Reference();
  PriceViews::Renew(buttonADS_, UIItemType::ItemPriceViewEarningPink, cntADSButton,
                    {prices->offLineEarningAdsPrice, Payer()});
  PriceViews::Renew(buttonGetGem_, UIItemType::ItemPriceViewEarningGreen, cntGemButton,
                    {prices->offLineEarningGemsPrice, Payer()});
  // Only the gem button is given its price as well; the advert button has just the view made
  // above.
  PayableButton::SetPrice(btnGem, prices->offLineEarningGemsPrice);
}

void WindowOfflineEarningDunmarrow::OnAdsButtonClick() {
  if (!onScreen) return;  // the advert of the first click
  if (dataSlots_->GetOfflineEarning(Payer(), OfflineEarningGettingType::Ads)) {
    PlaySound(soundOnExitClick);
    // Set before the page is requested, because that may hide this window at once, and AfterHide
    // would then ask for the usual payment on top.
    isGetReward_ = true;
    Event(Message::RequestPage, {Page::Main});
    return;
  }
  DebugTools::Error(this, DebugSubject::DEV1, "Can't get ads bonus: {0}",
                    dataSlots_->Reference()->offLineEarningAdsPrice->Id());
  // The window stays open and isGetReward_ stays false, so the player can try again or close it
  // and still get the usual payment.
  Event(Message::ShowWarning, {ExtensionMethods::Translate("c_ads_no_video"), 2});
}

void WindowOfflineEarningDunmarrow::OnGemButtonClick() {
  if (dataSlots_->GetOfflineEarning(Payer(), OfflineEarningGettingType::Gems)) return Close();
  DebugTools::Error(this, DebugSubject::DEV1, "Can't get gem bonus: {0}",
                    dataSlots_->Reference()->offLineEarningGemsPrice->Id());
  isGetReward_ = true;
}

void WindowOfflineEarningDunmarrow::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  // This covers every way of hiding, not just an exit button, so leaving for another page also
  // collects the usual payment.
  if (!isGetReward_) OnExitButtonClick();
}

// The window is also hidden at the start, before anybody has seen it.
void WindowOfflineEarningDunmarrow::OnExitButtonClick() {
  // dataSlots_ is empty until AfterShow has run, which keeps that first hiding from paying out. A
  // refusal is only logged.
  if (dataSlots_ && !dataSlots_->GetOfflineEarning(Payer(), OfflineEarningGettingType::Usual))
    DebugTools::Error(this, DebugSubject::DEV1, "Can't get usual bonus");
}

void WindowOfflineEarningDunmarrow::Describe(engine::Type& type) {
  using Offer = WindowOfflineEarningDunmarrow;
  type.Field("txtMoneyAmount", &Offer::txtMoneyAmount);
  type.Field("btnADS", &Offer::btnADS);
  type.Field("btnGem", &Offer::btnGem);
  type.Field("cntADSButton", &Offer::cntADSButton);
  type.Field("cntGemButton", &Offer::cntGemButton);
  type.Field("soundOnExitClick", &Offer::soundOnExitClick);
}
ENGINE_TYPE(WindowOfflineEarningDunmarrow)

}  // namespace Morvik
