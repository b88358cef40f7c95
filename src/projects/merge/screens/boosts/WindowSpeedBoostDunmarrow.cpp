/*
 * Sells a timed boost for an advert or a price and shows how much of it is left. While the window
 * is shown, a routine and the record's change event both call UpdateInfo(), which redraws the time
 * and decides which buttons work. A click passes through a tween to Buy(), and a success reaches
 * AfterBuy(), which queues a notice page. When the tutorial's current step asks for this boost,
 * the purchase counts as a present. That has to be read before SpeedUpButton is sent, since the
 * message moves the tutorial on.
 */
#include "projects/merge/screens/boosts/WindowSpeedBoostDunmarrow.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IEventsQueue.h"
#include "core/values/Clamper.h"
#include "data/profile/IProfileCommon.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "economy/tutorials/DataTutorials.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/merge/screens/pieces/PriceViews.h"
#include "screens/pieces/AdvertWait.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

// The player's records are there by now.
void WindowSpeedBoostDunmarrow::WhenStarted() {
  Window::WhenStarted();
  // If the record isn't found, the buttons stay connected but their handlers buy nothing, and
  // AfterShow() starts no updates.
  dataTimeBonus_ = GetData<DataTimeBonus>(ReferenceType::TimeBonuses, bonusId);
  if (adsButton) adsButton->clicked.Add(this, &WindowSpeedBoostDunmarrow::TweenADSButton);
  if (priceButton) priceButton->clicked.Add(this, &WindowSpeedBoostDunmarrow::TweenPriceButton);
  if (!adsWait || !dataTimeBonus_) return;
  adsWait->Follow(dataTimeBonus_->Reference()->adsPrice);
  adsWait->ended.Add(this, &WindowSpeedBoostDunmarrow::UpdateInfo);
}

void WindowSpeedBoostDunmarrow::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  if (!dataTimeBonus_) return;
  dataTimeBonus_->OnChangedItem.Add(this, &WindowSpeedBoostDunmarrow::UpdateInfo);
  // A routine from an earlier showing is stopped first, so that two never run at once.
  timerRoutine_.Stop();
  Start(UpdateRoutine(), &timerRoutine_);
  ShowPrices();
}

void WindowSpeedBoostDunmarrow::ShowPrices() {
  ReferenceTimeBonus* bonus = dataTimeBonus_->Reference();
  PriceViews::Renew(adsPriceView_, UIItemType::ItemPriceViewEarningPink, priceAdsPlacement,
                    {bonus->adsPrice});
  PriceViews::Renew(priceView_, UIItemType::ItemPriceViewEarningGreen, pricePlacement, {bonus->price});
}

void WindowSpeedBoostDunmarrow::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  // Paired with the Add() in AfterShow(); without it, changes to the record would go on updating a
  // hidden window.
  if (dataTimeBonus_) dataTimeBonus_->OnChangedItem.RemoveAll(this);
  timerRoutine_.Stop();
}

Routine WindowSpeedBoostDunmarrow::UpdateRoutine() {
  UpdateInfo();
  co_await FrameEnd();  // this page may take the guide to its next step, which changes the text
  SpareGuideTheWait();
  while (true) {
    UpdateInfo();
    co_await Seconds(1);
  }
}

// Needs dataTimeBonus_: the routine and the events that lead here are set up only once it has been
// found.
void WindowSpeedBoostDunmarrow::UpdateInfo() {
  Clamper* left = dataTimeBonus_->Left();
  // A time that has run below zero is shown as zero: -0.4 becomes 0.
  const std::string time = ExtensionMethods::ToTime(static_cast<double>(std::max(left->current, 0.0f)));
  ExtensionMethods::SafeSetText(textTimer, time);
  if (notice_) notice_->textRight = time;
  ExtensionMethods::SafeSetValue(timeProgress, left->Percent());
  const bool isFull = dataTimeBonus_->IsFull();
  ReferencePrice* price = dataTimeBonus_->Reference()->price;
  UTExtensions::SafeSetInteractable(adsButton, !isFull && !(adsWait && adsWait->IsOn()));
  // A price that is absent or too high for the player disables this button, as does a boost that
  // is full.
  UTExtensions::SafeSetInteractable(priceButton, !isFull && price && price->Check(Payer(), 1));
  ExtensionMethods::SafeSetText(message,
                                ExtensionMethods::Translate(IsPresent() ? "speed_present" : "speed_text"));
}

// It goes on only when its advert has been watched to the end.
void WindowSpeedBoostDunmarrow::SpareGuideTheWait() {
  // Outside the tutorial's step for this boost the wait stays as it is. This runs once after a
  // showing begins and again after an advert that failed.
  if (adsWait && adsWait->IsOn() && IsPresent()) adsWait->Price()->requirement->Set(0);
}

void WindowSpeedBoostDunmarrow::TweenADSButton() {
  TweenExtensions::TweenScale(adsButton->transform, {this, &WindowSpeedBoostDunmarrow::OnAdsButtonClick});
}

void WindowSpeedBoostDunmarrow::TweenPriceButton() {
  TweenExtensions::TweenScale(priceButton->transform, {this, &WindowSpeedBoostDunmarrow::OnPriceButtonClick});
}

void WindowSpeedBoostDunmarrow::OnAdsButtonClick() {
  constexpr int32_t warningSeconds = 2;
  // When Buy() returns true the outcome goes to AfterAdvert(); false brings a logged error and a
  // two-second warning.
  if (!dataTimeBonus_ || dataTimeBonus_->Buy(Payer(), true, {this, &WindowSpeedBoostDunmarrow::AfterAdvert}))
    return;
  DebugTools::Error(this, DebugSubject::PROG, "Can't ads bonus: {0}", dataTimeBonus_->ReferenceId());
  Event(Message::ShowWarning, {ExtensionMethods::Translate("c_ads_no_video"), warningSeconds});
}

void WindowSpeedBoostDunmarrow::AfterAdvert(bool result) {
  if (!result) return SpareGuideTheWait();
  const bool isPresent = IsPresent();  // the message takes the guide to its next step
  ExtensionsBase::Reaction(StaticType::UI, Message::SpeedUpButton, {});
  AfterBuy(isPresent);
}

void WindowSpeedBoostDunmarrow::OnPriceButtonClick() {
  const bool isPresent = IsPresent();  // the message takes the guide to its next step
  ExtensionsBase::Reaction(StaticType::UI, Message::SpeedUpButton, {});
  if (dataTimeBonus_ && dataTimeBonus_->Buy(Payer(), false, {})) AfterBuy(isPresent);
}

bool WindowSpeedBoostDunmarrow::IsPresent() {
  auto* tutorials = GetDatas<DataTutorials>(ReferenceType::Tutorials);
  Morvik::DataTutorial* lesson = tutorials ? tutorials->CurrentTutorial() : nullptr;
  const ReferenceTutorialStep* step = lesson ? lesson->CurrentStep() : nullptr;
  // The present is recognised by the message that belongs to the step, not by the id of the
  // tutorial.
  return step && step->message == Message::SpeedUpButton;
}

void WindowSpeedBoostDunmarrow::AfterBuy(bool isPresent) {
  // A present bought for its price is paid for and then given back: with an amount of 10, Buy()
  // takes 10 and this adds 10. The price button still needs the player to have that much first.
  if (ReferencePrice* price = dataTimeBonus_->Reference()->price; isPresent && price) {
    if (auto* resource = GetData<DataResource>(ReferenceType::Resources, price->ResourceId()))
      resource->Increment(price->Amount());
  }
  IEventsQueue* queue = EventsQueue();
  if (!queue) return;
  notice_ = New<ReferenceRewardUniversal>();
  notice_->SetResourceType(ReferenceType::TimeBonuses);
  notice_->SetResourceId(dataTimeBonus_->ReferenceId());
  // Fills in the new notice's time before it is queued; later updates keep it in step with the
  // timer.
  UpdateInfo();
  // An earlier notice still in the queue is dropped, so two purchases in a row leave one.
  queue->RemoveFromQueue(Page::BonusInfo);
  queue->AddToQueue(StaticType::UI, Message::RequestPage, false, {Page::BonusInfo, notice_.Get()});
}

void WindowSpeedBoostDunmarrow::Describe(engine::Type& type) {
  type.Field("bonusId", &WindowSpeedBoostDunmarrow::bonusId);
  type.Field("adsButton", &WindowSpeedBoostDunmarrow::adsButton);
  type.Field("priceButton", &WindowSpeedBoostDunmarrow::priceButton);
  type.Field("priceAdsPlacement", &WindowSpeedBoostDunmarrow::priceAdsPlacement);
  type.Field("pricePlacement", &WindowSpeedBoostDunmarrow::pricePlacement);
  type.Field("adsWait", &WindowSpeedBoostDunmarrow::adsWait);
  type.Field("message", &WindowSpeedBoostDunmarrow::message);
  type.Field("textTimer", &WindowSpeedBoostDunmarrow::textTimer);
  type.Field("timeProgress", &WindowSpeedBoostDunmarrow::timeProgress);
}
ENGINE_TYPE(WindowSpeedBoostDunmarrow)

}  // namespace Morvik
