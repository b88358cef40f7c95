/*
 * Fills a list item from an offer and keeps it in step with the offer's state. Initialize binds it
 * to a DataAction and draws what stays the same; UpdateState, called on each change and each time
 * the item is enabled, picks the locked, priced or advert look. While the offer is locked,
 * CountDown writes the time left and calls UpdateState at its end. Both buttons lead to
 * OnBuyClick, and OnFinal of the offer leads to the page of the purchase.
 */
#include "screens/wallet/ItemActionInfo.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfileCommon.h"
#include "data/requirements/IRequirement.h"
#include "data/requirements/RequirementTimeResource.h"
#include "economy/offers/DataAction.h"
#include "economy/offers/ReferenceActionBase.h"
#include "economy/prices/IPrice.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/sound/SoundGetter.h"
#include "ui/displays/ColorStateSwitcherBase.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemActionInfo::Initialize(const Params& parameters) {
  // An item can be given another offer. Without the removal the last one would go on updating this
  // item and opening pages for it.
  if (action_) {
    action_->OnChangedItem.Remove(this, &ItemActionInfo::UpdateState);
    action_->OnFinal.Remove(this, &ItemActionInfo::OnFinalAction);
  }
  action_ = parameters.Get<DataAction>();
  // Without an offer the item keeps its last look, and UpdateState and OnBuyClick do nothing.
  if (!action_) return;
  action_->OnChangedItem.Add(this, &ItemActionInfo::UpdateState);
  action_->OnFinal.Add(this, &ItemActionInfo::OnFinalAction);

  ReferenceActionBase* offer = action_->Reference();
  IPrice* reward = offer->Reward();
  ExtensionMethods::SafeSetSprite(itemIcon, offer->GetIcon());
  ExtensionMethods::SafeSetText(
      textAmount, reward ? ExtensionMethods::ToFormatNumber(reward->Amount(), amountDigitsCount) : "0");
  ExtensionMethods::SafeSetText(textPrice,
                                engine::ToText(ExtensionMethods::Round(offer->Price()->Amount(), 0)));
  // An offer without a reward shows "0" as its amount, and the advert text stays as it was.
  if (reward) ExtensionMethods::SafeSetText(textADSAmount, reward->GetAmountString(Payer()));
  UpdateState();  // the factory has enabled it before it had an offer
}

void ItemActionInfo::WhenStarted() {
  UTExtensions::SafeSetComplete(view, this, &ItemActionInfo::OnViewComplete);
  UTExtensions::SafeSetPress(buttonBuy, this, &ItemActionInfo::OnBuyClick);
  UTExtensions::SafeSetPress(buttonADS, this, &ItemActionInfo::OnBuyClick);
}

// An item can be enabled before Initialize; UpdateState then returns at once, but the opening
// animation plays all the same.
void ItemActionInfo::WhenEnabled() {
  UpdateState();
  if (!view) return;
  // Set before the animation starts, so that the view has its present place in the list when it
  // opens.
  view->index = transform->SiblingIndex();
  view->PlayAnimation(UIAnimationEvent::Open);
}

void ItemActionInfo::WhenDisabled() {
  if (UTExtensions::SafeKillAnimations(view)) view->PlayAnimation(UIAnimationEvent::Actuate);
  // The countdown doesn't run on while the item is hidden. WhenEnabled calls UpdateState, which
  // starts it again if the offer is still locked.
  timerPlay_.Stop();
}

void ItemActionInfo::OnViewComplete(UTView* completed, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Open) completed->PlayAnimation(UIAnimationEvent::Hold);
}

void ItemActionInfo::UpdateState() {
  if (!action_) return;
  ExtensionMethods::SafeSetText(textName,
                                ExtensionMethods::Translate(action_->Reference()->GetString({"name"})));
  object->SetActive(true);
  // Going by its use here and in OnBuyClick, a true HasWarning means that the offer is open to be
  // bought, and false that it is locked.
  const bool isAvailable = action_->HasWarning(Payer());
  const bool isAdvert = action_->Reference()->Price()->ResourceId() == resourceADS.referenceId;
  ExtensionMethods::SafeSetGOstate(rectTimeLocked, !isAvailable);
  // The three conditions exclude each other, so exactly one is true: locked comes first, and the
  // kind of price counts only for an available offer.
  ExtensionMethods::SafeSetGOstate(rectPriced, isAvailable && !isAdvert);
  ExtensionMethods::SafeSetGOstate(rectADSAvailable, isAvailable && isAdvert);
  for (ColorStateSwitcherBase* switcher : colorSwitchers) {
    if (switcher) switcher->SetState(!isAvailable ? stateLock : isAdvert ? stateADS : statePriced);
  }
  // UpdateState can come many times during one lock, so a running countdown is left alone. On an
  // inactive object none is started; WhenEnabled makes up for that.
  if (!isAvailable && !timerPlay_.IsRunning() && object->IsActive()) Start(CountDown(), &timerPlay_);
}

Routine ItemActionInfo::CountDown() {
  const Ref<RequirementTimeResource> timer = As<RequirementTimeResource>(action_->Reference()->Requirement());
  // A requirement of another kind has no time to show: the item stays locked until the next
  // UpdateState finds the offer available.
  if (!timer) co_return;
  while (!timer->Check(Payer())) {
    ExtensionMethods::SafeSetText(textTimeLeft, ExtensionMethods::ToTimeFull(timer->Left()));
    // The requirement is asked once a second, so the unlocked look can come up to about a second
    // late.
    co_await Seconds(1);
  }
  UpdateState();
}

void ItemActionInfo::OnBuyClick() {
  if (!action_ || !action_->HasWarning(Payer())) return;  // the second press of a double tap
  // A purchase that succeeds gets no answer here: its page and sound belong to OnFinalAction. Only
  // a refused one goes on to the warning.
  if (action_->Buy(Payer())) return;
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning, {stringNoMoneyKey});
  ExtensionMethods::SafePlay(soundOnFail);
}

void ItemActionInfo::OnFinalAction(DataAction* bought) {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::PurchaseBought, pageOnCongratReturn, bought});
  ExtensionMethods::SafePlay(soundOnBuy);
}

void ItemActionInfo::Describe(engine::Type& type) {
  type.Field("pageOnCongratReturn", &ItemActionInfo::pageOnCongratReturn);
  type.Field("colorSwitchers", &ItemActionInfo::colorSwitchers);
  type.Field("statePriced", &ItemActionInfo::statePriced);
  type.Field("stateADS", &ItemActionInfo::stateADS);
  type.Field("stateLock", &ItemActionInfo::stateLock);
  type.Field("rectPriced", &ItemActionInfo::rectPriced);
  type.Field("rectADSAvailable", &ItemActionInfo::rectADSAvailable);
  type.Field("rectTimeLocked", &ItemActionInfo::rectTimeLocked);
  type.Field("itemIcon", &ItemActionInfo::itemIcon);
  type.Field("textName", &ItemActionInfo::textName);
  type.Field("textAmount", &ItemActionInfo::textAmount);
  type.Field("textPrice", &ItemActionInfo::textPrice);
  type.Field("textADSAmount", &ItemActionInfo::textADSAmount);
  type.Field("textTimeLeft", &ItemActionInfo::textTimeLeft);
  type.Field("amountDigitsCount", &ItemActionInfo::amountDigitsCount);
  type.Field("resourceADS", &ItemActionInfo::resourceADS);
  type.Field("stringNoMoneyKey", &ItemActionInfo::stringNoMoneyKey);
  type.Field("buttonBuy", &ItemActionInfo::buttonBuy);
  type.Field("buttonADS", &ItemActionInfo::buttonADS);
  type.Field("soundOnBuy", &ItemActionInfo::soundOnBuy);
  type.Field("soundOnFail", &ItemActionInfo::soundOnFail);
  type.Field("view", &ItemActionInfo::view);
}
ENGINE_TYPE(ItemActionInfo)

}  // namespace Morvik
