/*
 * Shows a gift that the player waits for and then gets by watching an advert. AfterShow takes the
 * gift and listens to it, and UpdateGiftInfo redraws the reward and the button. While the gift is
 * not ready, a countdown repeats that redraw every second. A press pays the advert price, AfterPay
 * buys the gift once the advert was watched, and the gift's OnFinal event leads on to the page of
 * the bought reward.
 */
#include "projects/skelvane/screens/workshop/PanelGiftInfo.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfileCommon.h"
#include "data/requirements/IRequirement.h"
#include "economy/offers/DataAction.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/prices/Reports.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "media/sound/SoundGetter.h"
#include "screens/rewards/ItemPrice.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"
#include "ui/windows/PanelBase.h"

namespace Morvik {

void PanelGiftInfo::WhenStarted() {
  PanelBase::WhenStarted();
  UTExtensions::SafeSetPress(buttonGet, this, &PanelGiftInfo::AfterAdsTween);
  UTExtensions::SafeSetComplete(viewButton, this, &PanelGiftInfo::OnViewEnds);
}

void PanelGiftInfo::WhenDisabled() { UTExtensions::SafeAnimate(viewButton, UIAnimationEvent::Actuate); }

void PanelGiftInfo::AfterShow(const Params& parameters) {
  // The panel can be shown again for the same gift or another. Without this the same gift would
  // call the handlers twice, and an earlier one would still redraw the panel. WhenDisabled does
  // not remove them.
  if (dataGift_) {
    dataGift_->OnChangedItem.RemoveAll(this);
    dataGift_->OnFinal.RemoveAll(this);
  }
  dataGift_ = parameters.Get<DataAction>();
  // Without a gift there is nothing to show, so the panel closes again.
  if (!dataGift_) return Show(false);
  dataGift_->OnChangedItem.Add(this, &PanelGiftInfo::UpdateGiftInfo);
  dataGift_->OnFinal.Add(this, &PanelGiftInfo::OnFinal);
  // An empty last state differs from both true and false, so the first redraw sets the texts and
  // colour in either case.
  lastReadyState_.reset();
  UpdateGiftInfo();
}

// Without a gift the answer is no, so callers need no test of their own.
bool PanelGiftInfo::IsReady() { return dataGift_ && dataGift_->HasWarning(Payer()); }

void PanelGiftInfo::UpdateGiftInfo() {
  if (!dataGift_) return;
  UpdateRewardItems();
  UpdateButtons();
}

void PanelGiftInfo::UpdateRewardItems() {
  ReferenceRewardUniversal* reward = dataGift_->Reference()->Reward();
  if (!reward || giftItems.empty()) return;
  // The reward is set up before the item view takes it. Until the gift is ready, its content stays
  // hidden.
  reward->SetHidden(!IsReady());
  reward->SetTextLeft(ExtensionMethods::Translate(reward->GetString({"name"})));
  giftItems.front()->Initialize({reward});
  // There is one reward, so only the first view is used and the rest are switched off.
  for (size_t i = 0; i < giftItems.size(); i++) ExtensionMethods::SafeSetGOstate(giftItems[i], i == 0);
}

void PanelGiftInfo::UpdateButtons() {
  const bool ready = IsReady();
  // True only when readiness changes. This method runs every second during the wait, and the Open
  // animation would start over each time. A panel opened early passes once with false, skips the
  // following ticks, and passes again when ready turns true.
  if (std::exchange(lastReadyState_, ready) != ready) {
    ExtensionMethods::SafeSetText(messageText,
                                  ExtensionMethods::Translate(ready ? readyMessageKey : soonReadyMessageKey));
    ExtensionMethods::SafeSetText(labelMessageText,
                                  ExtensionMethods::Translate(ready ? readyLabelKey : soonReadyLabelKey));
    UTExtensions::SafeSetState(buttonGet, ready);
    ExtensionMethods::SafeSetColor(buttonBG, ready ? getColor : timerColor);
    UTExtensions::SafeAnimate(viewButton, UIAnimationEvent::Open);
  }
  ExtensionMethods::SafeSetGOstate(timerPlace, !ready);
  ExtensionMethods::SafeSetGOstate(getLabelPlace, ready);
  if (ready) return;
  ExtensionMethods::SafeSetText(timeLeftText, dataGift_->Reference()->Requirement()->Text(Payer(), true));
  // The countdown itself leads back here every second, so a running one must not be started again.
  if (!timerRoutine_.IsRunning() && object->IsActive()) Start(CountDown(), &timerRoutine_);
}

// Waits first, since its starter has just drawn the panel. The pass that finds the gift ready has
// already redrawn it before the loop ends.
Routine PanelGiftInfo::CountDown() {
  do {
    co_await Seconds(1);
    UpdateGiftInfo();
  } while (dataGift_ && !IsReady());
}

void PanelGiftInfo::AfterAdsTween() {
  // A press before the gift is ready does nothing. The warning is only for a payment that could
  // not begin.
  if (IsReady() && !adsPrice->Pay(Payer(), {this, &PanelGiftInfo::AfterPay}, 1))
    ExtensionsBase::Reaction(StaticType::UI, Message::Warning);
}

void PanelGiftInfo::AfterPay(bool watched) {
  // Readiness is tested again, because time passes during the advert. If it was not watched, the
  // panel stays open and nothing is bought.
  if (!watched || !IsReady()) return;
  ExtensionMethods::SafePlay(soundADS);
  // The local pointer keeps the report on the gift that was bought, even if handlers run by Buy
  // change dataGift_.
  if (DataAction* gift = dataGift_; gift->Buy(Payer())) {
    ReferenceRewardUniversal* reward = gift->Reference()->Reward();
    Reports::SendEvent("get_inventory_gift", {{"item_id", gift->ReferenceId()},
                                              {"value", engine::Maths::ToInt32(reward->Amount())},
                                              {"resource", reward->ResourceId()}});
  }
  // Closes whether or not the purchase went through.
  Show(false);
}

void PanelGiftInfo::OnFinal(DataAction* gift) {
  // An advert may end when the player has long gone on to a match.
  if (UI()->CurrentPage() == Page::Workshop)
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                             {Page::PurchaseBought, Page::Workshop, gift->Reference()->Reward()});
}

void PanelGiftInfo::OnViewEnds(UTView* ended, UIAnimationEvent event) {
  PanelBase::OnViewEnds(ended, event);
  // When the opening animation ends, the button goes on to Hold if the gift can be taken and to
  // Custom1 while it is still awaited.
  if (ended == viewButton && event == UIAnimationEvent::Open && dataGift_)
    ended->PlayAnimation(IsReady() ? UIAnimationEvent::Hold : UIAnimationEvent::Custom1);
}

// The gift, the last ready state and the timer stay out, since they belong to a single showing.
void PanelGiftInfo::Describe(engine::Type& type) {
  type.Field("giftItems", &PanelGiftInfo::giftItems);
  type.Field("timerPlace", &PanelGiftInfo::timerPlace);
  type.Field("getLabelPlace", &PanelGiftInfo::getLabelPlace);
  type.Field("timeLeftText", &PanelGiftInfo::timeLeftText);
  type.Field("messageText", &PanelGiftInfo::messageText);
  type.Field("soonReadyMessageKey", &PanelGiftInfo::soonReadyMessageKey);
  type.Field("readyMessageKey", &PanelGiftInfo::readyMessageKey);
  type.Field("labelMessageText", &PanelGiftInfo::labelMessageText);
  type.Field("soonReadyLabelKey", &PanelGiftInfo::soonReadyLabelKey);
  type.Field("readyLabelKey", &PanelGiftInfo::readyLabelKey);
  type.Field("buttonGet", &PanelGiftInfo::buttonGet);
  type.Field("buttonBG", &PanelGiftInfo::buttonBG);
  type.Field("timerColor", &PanelGiftInfo::timerColor);
  type.Field("getColor", &PanelGiftInfo::getColor);
  type.Field("viewButton", &PanelGiftInfo::viewButton);
  type.Field("adsPrice", &PanelGiftInfo::adsPrice);
  type.Field("soundADS", &PanelGiftInfo::soundADS);
}
ENGINE_TYPE(PanelGiftInfo)

}  // namespace Morvik
