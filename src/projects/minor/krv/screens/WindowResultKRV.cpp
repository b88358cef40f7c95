#include "projects/minor/krv/screens/WindowResultKRV.h"

#include <algorithm>

#include "combat/weapons/DataWeapon.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "data/statistics/IStatistics.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/minor/krv/run/UnpaidRun.h"
#include "projects/minor/krv/screens/ShortName.h"
#include "screens/pieces/AdvertWait.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::KRV {

using Morvik::KRV::KRVResult;

namespace {

int64_t Level() {
  auto* ranks = OptionalServices::RankSystem();
  IRank* rank = ranks ? ranks->Current() : nullptr;
  return rank ? rank->Level() : 0;
}

double StatOfRun(const char* stat) { return BehaviourBase::Statistics()->GetStat("0", stat, 0); }

}  // namespace

void WindowResultKRV::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(buttonToHangar, this, &WindowResultKRV::OnHangarTween);
  UTExtensions::SafeSetPress(buttonExtraReward, this, &WindowResultKRV::OnExtraClick);
  UTExtensions::SafeSetPress(buttonPlay, this, &WindowResultKRV::OnPlayClick);
  for (UTView* counter : {viewExtraButton.Get(), viewDamage.Get(), viewAmmo.Get(), viewTime.Get(),
                          viewExperience.Get(), viewMoney.Get()})
    UTExtensions::SafeSetComplete(counter, this, &WindowResultKRV::OnViewComplete);
}

void WindowResultKRV::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::ToHangar) hasGoneOn_ = false;  // the next result is that of another run
}

void WindowResultKRV::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  result_ = parameters.Get<KRVResult>();
  rewardCount_ = 1;
  buttonExtraReward->object->SetActive(result_ != KRVResult::None);  // who has given up has no use for it
  UpdateData(result_);
  UTExtensions::SafeAnimate(
      {view, viewDamage, viewAmmo, viewTime, viewExperience, viewMoney, viewExtraButton},
      UIAnimationEvent::Open);
}

void WindowResultKRV::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  for (engine::Rectangle* place :
       {completePlace.Get(), lowAmmoPlace.Get(), deathPlace.Get(), leftPlace.Get()})
    ExtensionMethods::SafeSetGOstate(place, false);
  UTExtensions::SafeAnimate(
      {view, viewDamage, viewAmmo, viewTime, viewExperience, viewMoney, viewExtraButton},
      UIAnimationEvent::Actuate);
}

void WindowResultKRV::UpdateData(KRVResult result) {
  for (engine::TextGraphic* text :
       {savedAmmoCount.Get(), timer.Get(), damageAmount.Get(), moneyAmount.Get(), expa.Get()})
    text->SetText("");

  const bool isOutOfAmmo = result == KRVResult::OutOfAmmo;
  const bool isDead = result == KRVResult::YouAreDead;
  const bool isWon = result == KRVResult::MissionComplete;
  if (isOutOfAmmo) lowAmmoPlace->object->SetActive(true);
  if (isDead) deathPlace->object->SetActive(true);
  if (isWon) completePlace->object->SetActive(true);
  ExtensionMethods::SafeSetGOstate(leftPlace, result == KRVResult::None);
  x2Place->object->SetActive(isWon);
  extraButtonIcon->SetSprite(isOutOfAmmo ? extraAmmoSprite : isDead ? extraHealthSprite : extraMoneySprite);
  extraWait->offerKey = isOutOfAmmo ? extraAmmoKey : isDead ? extraHealthKey : extraRewardKey;
  extraWait->Follow(extraRewardPrice);
  ExtensionMethods::SafeSetText(playButtonLabel, ExtensionMethods::Translate(isWon ? nextGameKey : againKey));

  ExtensionMethods::SafeSetText(expaCaption, ExtensionMethods::Translate("krv_experience"));
  if (!hasGoneOn_) levelBefore_ = Level();
  Earn(rewardSoft_, rewardSoftRef);
  Earn(rewardExpa_, rewardExpaRef);
  Morvik::KRV::UnpaidRun::Forget();
  ShowNewLevel();
  hasGoneOn_ = false;
  if (!viewDamage) RewardDamageCounter(0);
  if (!viewAmmo) RewardAmmoCounter(0.1f);
  if (!viewTime) TimeCounter(0.1f);
  if (!viewExperience) RewardExpCounter(0, false);
  if (!viewMoney) RewardMoneyCounter(1, false);
}

void WindowResultKRV::ShowNewLevel() {
  const int64_t level = Level();
  if (level <= levelBefore_) return;
  const auto& weapons = GetDatas<DataWeapons>(ReferenceType::Weapons)->ItemsOf<DataWeapon>();
  const auto opened = std::ranges::find_if(weapons, [&](DataWeapon* weapon) {
    const int64_t needed = weapon->Reference()->requirement->Level();
    return !weapon->Bought() && needed > levelBefore_ && needed <= level;
  });
  const bool opensWeapon = opened != weapons.end();
  const std::string name = opensWeapon ? ShortName(*opened) : "";
  const std::string text = ExtensionMethods::Translate(opensWeapon ? "krv_level_weapon" : "krv_level");
  ExtensionMethods::SafeSetText(expaCaption, engine::Text::Format(text, level + 1, name));
  PlaySound(soundLevel);
}

// A run that went on takes nothing back, though it has taken longer.
void WindowResultKRV::Earn(Ref<IPrice>& reward, ReferenceGetter& reference) {
  const Ref<IPrice> now = Statistics()->GetReward("0", &reference);
  const double total = now->GetAmount(Payer(), 1);
  const double paid = hasGoneOn_ ? reward->GetAmount(Payer(), 1) : 0;
  if (hasGoneOn_ && total <= paid) return;
  reward = now;
  reward->SetAmount(total - paid);
  reward->Pay(Payer(), {}, 1);
  reward->SetAmount(total);
}

void WindowResultKRV::OnViewComplete(UTView* source, UIAnimationEvent event) {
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
  const double amount = reward->GetAmount(Payer(), 1);
  count.Stop();  // the single pay may still count when it is doubled
  Start(Count(text, counterView, extra ? amount : 0, amount * rewardCount_, delay, Format::Number), &count);
}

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
  for (double value = from; value < to; value = from + to * (clock.NowExact() - start) / duration) {
    show(value);
    co_await NextFrame();
  }
  show(to);
  UTExtensions::SafeAnimate(counterView, UIAnimationEvent::Hold);
}

// The buttons

void WindowResultKRV::OnExtraClick() {
  // The second tap of two, whose press ends later.
  if (!onScreen || !buttonExtraReward->object->IsActiveSelf() || extraWait->IsOn()) return;
  extraRewardPrice->Pay(Payer(), {this, &WindowResultKRV::OnADSPay}, 1);
}

void WindowResultKRV::OnADSPay(bool resultPay) {
  if (!resultPay) return;
  if (result_ == KRVResult::OutOfAmmo || result_ == KRVResult::YouAreDead) {
    hasGoneOn_ = true;
    ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle, {result_});
  }
  if (result_ != KRVResult::MissionComplete) return;
  rewardCount_ = 2;
  rewardSoft_->Pay(Payer(), {}, 1);
  rewardExpa_->Pay(Payer(), {}, 1);
  ShowNewLevel();
  RewardMoneyCounter(0, true);
  RewardExpCounter(0, true);
  buttonExtraReward->object->SetActive(false);
}

void WindowResultKRV::OnHangarTween() {
  if (!onScreen) return;  // the second of two taps
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
}

void WindowResultKRV::Describe(engine::Type& type) {
  type.Field("completePlace", &WindowResultKRV::completePlace);
  type.Field("lowAmmoPlace", &WindowResultKRV::lowAmmoPlace);
  type.Field("deathPlace", &WindowResultKRV::deathPlace);
  type.Field("leftPlace", &WindowResultKRV::leftPlace);
  type.Field("x2Place", &WindowResultKRV::x2Place);
  type.Field("damageAmount", &WindowResultKRV::damageAmount);
  type.Field("savedAmmoCount", &WindowResultKRV::savedAmmoCount);
  type.Field("moneyAmount", &WindowResultKRV::moneyAmount);
  type.Field("timer", &WindowResultKRV::timer);
  type.Field("expa", &WindowResultKRV::expa);
  type.Field("expaCaption", &WindowResultKRV::expaCaption);
  type.Field("playButtonLabel", &WindowResultKRV::playButtonLabel);
  type.Field("nextGameKey", &WindowResultKRV::nextGameKey);
  type.Field("againKey", &WindowResultKRV::againKey);
  type.Field("extraButtonIcon", &WindowResultKRV::extraButtonIcon);
  type.Field("extraMoneySprite", &WindowResultKRV::extraMoneySprite);
  type.Field("extraAmmoSprite", &WindowResultKRV::extraAmmoSprite);
  type.Field("extraHealthSprite", &WindowResultKRV::extraHealthSprite);
  type.Field("extraWait", &WindowResultKRV::extraWait);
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
  type.Field("soundLevel", &WindowResultKRV::soundLevel);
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
