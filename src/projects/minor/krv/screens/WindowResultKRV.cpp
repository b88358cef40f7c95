/*
 * Shows how a run ended and pays for it. Each show takes the result from the parameters, fetches
 * the two rewards, notes them as owed and opens the views; a view that has opened starts its
 * counter, while the counter of a missing view starts without waiting for one. The advert either
 * doubles the pay of a won run or sends a lost one back to battle. Leaving for the hangar clears
 * the owed pay and grants the real one. These steps share the result, the rewards and the pay
 * count, so each show sets them before anything else can use them.
 */
#include "projects/minor/krv/screens/WindowResultKRV.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "data/statistics/IStatistics.h"
#include "economy/rewards/OwedReward.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::KRV {

using Morvik::KRV::KRVResult;

namespace {

double StatOfRun(const char* stat) { return BehaviourBase::Statistics()->GetStat("0", stat, 0); }

}  // namespace

void WindowResultKRV::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(buttonToHangar, this, &WindowResultKRV::OnHangarTween);
  UTExtensions::SafeSetPress(buttonExtraReward, this, &WindowResultKRV::OnExtraClick);
  UTExtensions::SafeSetPress(buttonPlay, this, &WindowResultKRV::OnPlayClick);
  // One handler serves all these views and tells them apart by the source it is given.
  for (UTView* counter : {viewExtraButton.Get(), viewDamage.Get(), viewAmmo.Get(), viewTime.Get(),
                          viewExperience.Get(), viewMoney.Get()})
    UTExtensions::SafeSetComplete(counter, this, &WindowResultKRV::OnViewComplete);
}

void WindowResultKRV::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  result_ = parameters.Get<KRVResult>();
  rewardCount_ = 1;
  // Doubling the pay hides this button, so a later show has to bring it back.
  buttonExtraReward->object->SetActive(true);
  // Has to come before KeepPay, which reads the rewards that are fetched here.
  UpdateData(result_);
  KeepPay(1);
  UTExtensions::SafeAnimate(
      {view, viewDamage, viewAmmo, viewTime, viewExperience, viewMoney, viewExtraButton},
      UIAnimationEvent::Open);
}

void WindowResultKRV::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  // The next show only turns on the place of its own result, so one left on would stand beside it.
  for (engine::Rectangle* place : {completePlace.Get(), lowAmmoPlace.Get(), deathPlace.Get()})
    ExtensionMethods::SafeSetGOstate(place, false);
  UTExtensions::SafeAnimate(
      {view, viewDamage, viewAmmo, viewTime, viewExperience, viewMoney, viewExtraButton},
      UIAnimationEvent::Actuate);
}

void WindowResultKRV::UpdateData(KRVResult result) {
  // Clears the numbers of the last show, which would otherwise stand until the counters begin.
  for (engine::TextGraphic* text :
       {savedAmmoCount.Get(), timer.Get(), damageAmount.Get(), moneyAmount.Get(), expa.Get()})
    text->SetText("");

  const bool isOutOfAmmo = result == KRVResult::OutOfAmmo;
  const bool isDead = result == KRVResult::YouAreDead;
  const bool isWon = result == KRVResult::MissionComplete;
  if (isOutOfAmmo) lowAmmoPlace->object->SetActive(true);
  if (isDead) deathPlace->object->SetActive(true);
  if (isWon) completePlace->object->SetActive(true);
  x2Place->object->SetActive(isWon);
  // Lack of ammo and death have their own icon and label; any other result takes those of the
  // extra reward.
  extraButtonIcon->SetSprite(isOutOfAmmo ? extraAmmoSprite : isDead ? extraHealthSprite : extraMoneySprite);
  extraButtonText->SetText(ExtensionMethods::Translate(isOutOfAmmo ? extraAmmoKey
                                                       : isDead    ? extraHealthKey
                                                                   : extraRewardKey));
  ExtensionMethods::SafeSetText(playButtonLabel, ExtensionMethods::Translate(isWon ? nextGameKey : againKey));

  // Fetched anew on each show, since the pay belongs to the run that has just ended.
  rewardSoft_ = Statistics()->GetReward("0", &rewardSoftRef);
  rewardExpa_ = Statistics()->GetReward("0", &rewardExpaRef);
  // A counter with a view waits until that view has opened. Without one no such event comes, so it
  // is started here with its delay.
  if (!viewDamage) RewardDamageCounter(0);
  if (!viewAmmo) RewardAmmoCounter(0.1f);
  if (!viewTime) TimeCounter(0.1f);
  if (!viewExperience) RewardExpCounter(0, false);
  if (!viewMoney) RewardMoneyCounter(1, false);
}

void WindowResultKRV::OnViewComplete(UTView* source, UIAnimationEvent event) {
  // Count plays Click and Hold on these same views, and acting on the end of those would start the
  // counters again.
  if (event != UIAnimationEvent::Open) return;
  if (source == viewExtraButton) viewExtraButton->PlayAnimation(UIAnimationEvent::Hold);
  if (source == viewDamage) RewardDamageCounter(0);
  if (source == viewAmmo) RewardAmmoCounter(0);
  if (source == viewTime) TimeCounter(0);
  if (source == viewExperience) RewardExpCounter(0, false);
  if (source == viewMoney) RewardMoneyCounter(0, false);
}

// The numbers

void WindowResultKRV::RewardDamageCounter(float delay) {
  Start(Count(damageAmount, viewDamage, 0, StatOfRun("stats.damage"), delay, Format::Number));
}

void WindowResultKRV::RewardAmmoCounter(float delay) {
  Start(Count(savedAmmoCount, viewAmmo, 0, StatOfRun("stats.ammo"), delay, Format::Number));
}

void WindowResultKRV::TimeCounter(float delay) {
  Start(Count(timer, viewTime, 0, StatOfRun("stats.timer"), delay, Format::Time));
}

void WindowResultKRV::RewardMoneyCounter(float delay, bool extra) {
  CountReward(moneyAmount, viewMoney, rewardSoft_, delay, extra, moneyCount_);
}

void WindowResultKRV::RewardExpCounter(float delay, bool extra) {
  CountReward(expa, viewExperience, rewardExpa_, delay, extra, expaCount_);
}

void WindowResultKRV::CountReward(engine::TextGraphic* text, UTView* counterView, IPrice* reward, float delay,
                                  bool extra, Routine& count) {
  // With a reward of 50 the first count runs from 0 to 50. After the advert `extra` is true and
  // rewardCount_ is 2, so the second runs from 50 to 100.
  const double amount = reward->GetAmount(Payer(), 1);
  count.Stop();  // the single pay may still count when it is doubled
  Start(Count(text, counterView, extra ? amount : 0, amount * rewardCount_, delay, Format::Number), &count);
}

// A coroutine that goes on over many frames after its caller has returned, so it takes the text
// and the view by value and holds references of its own.
Routine WindowResultKRV::Count(Ref<engine::TextGraphic> text, Ref<UTView> counterView, double from, double to,
                               float delay, Format format) {
  co_await Seconds(delay);
  UTExtensions::SafeAnimate(counterView, UIAnimationEvent::Click);
  const auto show = [&](double value) {
    text->SetText(format == Format::Time ? ExtensionMethods::ToTimeFull(value)
                                         : ExtensionMethods::ToFormatNumber(value, digitsCount));
  };
  constexpr double duration = 1;  // seconds from 0 on
  const engine::Clock& clock = engine::Client::Current().clock;
  const double start = clock.NowExact();
  // The speed depends on `to` alone: from 0 to 100 takes one second, while from 50 to 100 also
  // gains 100 a second and is done in half of one. A target of 0 skips the loop and is shown at
  // once.
  for (double value = from; value < to; value = from + to * (clock.NowExact() - start) / duration) {
    show(value);
    co_await NextFrame();
  }
  // Frames seldom fall exactly on the target, so the last text is written from the target itself.
  show(to);
  UTExtensions::SafeAnimate(counterView, UIAnimationEvent::Hold);
}

// The buttons

void WindowResultKRV::OnExtraClick() {
  // The second tap of two, whose press ends later.
  if (!onScreen || !buttonExtraReward->object->IsActiveSelf()) return;
  // The outcome comes back to OnADSPay; until then the pay and the button stay as they are.
  extraRewardPrice->Pay(Payer(), {this, &WindowResultKRV::OnADSPay}, 1);
}

void WindowResultKRV::OnADSPay(bool resultPay) {
  // An advert that wasn't paid out changes nothing, and the button stays for another try.
  if (!resultPay) return;
  if (result_ == KRVResult::OutOfAmmo || result_ == KRVResult::YouAreDead) {
    // The lost run goes on, so the pay noted for its end is set to nothing before the battle is
    // called.
    KeepPay(0);
    ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle, {result_});
  }
  if (result_ != KRVResult::MissionComplete) return;
  // Set before the counters start, because they multiply the single reward by it.
  rewardCount_ = 2;
  KeepPay(rewardCount_);
  RewardMoneyCounter(0, true);
  RewardExpCounter(0, true);
  // This also stops a second doubling, since OnExtraClick checks that the button is active.
  buttonExtraReward->object->SetActive(false);
}

void WindowResultKRV::OnHangarTween() {
  if (!onScreen) return;  // it has been paid
  // Set to nothing before the real pay is granted, so that the next start doesn't grant it again.
  KeepPay(0);
  OnApplyResult(rewardCount_);
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
}

// Notes the single amount times `times`: a reward of 50 is kept as 50 at first, as 100 after
// doubling, and as 0 once it is taken or the run goes on. Both rewards must have been fetched by
// UpdateData.
void WindowResultKRV::KeepPay(int32_t times) {
  for (IPrice* reward : {rewardSoft_.Get(), rewardExpa_.Get()})
    OwedReward::Keep(reward->ResourceId(), reward->GetAmount(Payer(), 1) * times);
}

// A doubled pay is the single reward paid twice, so 50 is granted as 50 and 50, which matches the
// 100 that was counted up and noted as owed.
void WindowResultKRV::OnApplyResult(int32_t times) {
  for (int32_t i = 0; i < times; i++) {
    rewardSoft_->Pay(Payer(), {}, 1);
    rewardExpa_->Pay(Payer(), {}, 1);
  }
}

// The result, the rewards and the pay count are left out, because they belong to a single show and
// are set by it.
void WindowResultKRV::Describe(engine::Type& type) {
  type.Field("completePlace", &WindowResultKRV::completePlace);
  type.Field("lowAmmoPlace", &WindowResultKRV::lowAmmoPlace);
  type.Field("deathPlace", &WindowResultKRV::deathPlace);
  type.Field("x2Place", &WindowResultKRV::x2Place);
  type.Field("damageAmount", &WindowResultKRV::damageAmount);
  type.Field("savedAmmoCount", &WindowResultKRV::savedAmmoCount);
  type.Field("moneyAmount", &WindowResultKRV::moneyAmount);
  type.Field("timer", &WindowResultKRV::timer);
  type.Field("expa", &WindowResultKRV::expa);
  type.Field("playButtonLabel", &WindowResultKRV::playButtonLabel);
  type.Field("nextGameKey", &WindowResultKRV::nextGameKey);
  type.Field("againKey", &WindowResultKRV::againKey);
  type.Field("extraButtonIcon", &WindowResultKRV::extraButtonIcon);
  type.Field("extraMoneySprite", &WindowResultKRV::extraMoneySprite);
  type.Field("extraAmmoSprite", &WindowResultKRV::extraAmmoSprite);
  type.Field("extraHealthSprite", &WindowResultKRV::extraHealthSprite);
  type.Field("extraButtonText", &WindowResultKRV::extraButtonText);
  type.Field("extraRewardKey", &WindowResultKRV::extraRewardKey);
  type.Field("extraAmmoKey", &WindowResultKRV::extraAmmoKey);
  type.Field("extraHealthKey", &WindowResultKRV::extraHealthKey);
  type.Field("buttonToHangar", &WindowResultKRV::buttonToHangar);
  type.Field("buttonExtraReward", &WindowResultKRV::buttonExtraReward);
  type.Field("buttonPlay", &WindowResultKRV::buttonPlay);
  type.Field("extraRewardPrice", &WindowResultKRV::extraRewardPrice);
  type.Field("rewardSoftRef", &WindowResultKRV::rewardSoftRef);
  type.Field("rewardExpaRef", &WindowResultKRV::rewardExpaRef);
  type.Field("digitsCount", &WindowResultKRV::digitsCount);
  type.Field("view", &WindowResultKRV::view);
  type.Field("viewDamage", &WindowResultKRV::viewDamage);
  type.Field("viewAmmo", &WindowResultKRV::viewAmmo);
  type.Field("viewTime", &WindowResultKRV::viewTime);
  type.Field("viewExperience", &WindowResultKRV::viewExperience);
  type.Field("viewMoney", &WindowResultKRV::viewMoney);
  type.Field("viewExtraButton", &WindowResultKRV::viewExtraButton);
}
ENGINE_TYPE(WindowResultKRV)

}  // namespace Morvik::UI::KRV
