/*
 * Shows what a won level pays and moves the bars of up to two cars, then picks the page that
 * follows. AfterShow takes in the run's data and hands each car to ShowCar; the animation reports
 * to OnViewComplete, which raises the progress and frees the buttons. OK, the garage button and
 * the advert all end in CompleteLevel, which raises the progress too, asks NextPage for the page
 * and sends the player to the hangar.
 */
#include "projects/traffic/screens/run/WindowResultTraffic.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "data/levels/DataLevels.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataLong.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/animation/Animator.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/colors/IColorScheme.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/taxi/level/LevelTraffic.h"
#include "screens/hud/BattleResult.h"
#include "services/ads/RequestADSType.h"
#include "services/analytics/AnalyticsBase.h"
#include "ui/displays/CounterAnimator.h"
#include "ui/displays/SliderAnimator.h"
#include "ui/pages/WindowRequestType.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::TRAFFIC {

void NewCarBlock::Describe(engine::Type& type) {
  type.Field("counter", &NewCarBlock::counter);
  type.Field("bar", &NewCarBlock::bar);
  type.Field("effects", &NewCarBlock::effects);
  type.Field("icon", &NewCarBlock::icon);
  type.Field("iconFill", &NewCarBlock::iconFill);
  type.Field("view", &NewCarBlock::view);
}
ENGINE_TYPE(NewCarBlock)

void WindowResultTraffic::WhenStarted() {
  PassingWindow::WhenStarted();
  UTExtensions::SafeSetComplete(okButton, this, &WindowResultTraffic::OnOkClick);
  UTExtensions::SafeSetComplete(x2Button, this, &WindowResultTraffic::OnX2Click);
  UTExtensions::SafeSetPress(buttonToGarage, this, &WindowResultTraffic::OnUnlockTween);
  for (UTView* part :
       {view.Get(), newCarBlock->view.Get(), newRareCarBlock->view.Get(), viewX2Btn.Get(), viewSkipBtn.Get()})
    UTExtensions::SafeSetComplete(part, this, &WindowResultTraffic::OnViewComplete);
}

void WindowResultTraffic::WhenDisabled() {
  PassingWindow::WhenDisabled();
  for (UTView* part :
       {view.Get(), newCarBlock->view.Get(), newRareCarBlock->view.Get(), viewX2Btn.Get(), viewSkipBtn.Get()})
    UTExtensions::SafeAnimate(part, UIAnimationEvent::Actuate);
  UTExtensions::SafeAnimate(subViews, UIAnimationEvent::Actuate);
}

void WindowResultTraffic::Reaction(Message message, const Params& parameters) {
  PassingWindow::Reaction(message, parameters);
  if (message == Message::ButtonClicked && parameters.Get<std::string>() == "continue") OnOkClick();
}

DataLevels* WindowResultTraffic::Levels() {
  if (!dataLevels_) dataLevels_ = GetDatas<DataLevels>(ReferenceType::Scenes);
  return dataLevels_;
}

// The run has ended its level before it comes here.
int64_t WindowResultTraffic::Played() { return Levels()->Current() - 1; }

// Current() is already past the level just won, so the reward is found on the previous one. It is
// null when there is no such level, and both callers check for that.
ReferenceRewardUniversal* WindowResultTraffic::Reward() {
  DataLevel* level = Levels()->PreviousLevel();
  return level ? level->Reference()->Reward() : nullptr;
}

void WindowResultTraffic::AfterShow(const Params& parameters) {
  PassingWindow::AfterShow(parameters);
  SetButtonsState(false, false);
  SetButtonsState(false, true);
  pageState_ = Page::Base;
  data_ = parameters.Get<engine::Dictionary>();
  level_ = parameters.Get<LevelTraffic>();
  // Both cars have the same type, so only their order among the parameters tells the plain one
  // from the rare one.
  newCar_ = parameters.Get<DataUnitTraffic>();
  newRareCar_ = parameters.Get<DataUnitTraffic>(1);
  ExtensionMethods::SafeSetGOstate(newCarsPlacer, newCar_ || newRareCar_);
  ShowCar(newCarBlock, newCar_);
  ShowCar(newRareCarBlock, newRareCar_);

  // With Current() at 5, Played() is 4 and the label shows 5.
  ExtensionMethods::SafeSetText(
      levelText, engine::Text::Format(ExtensionMethods::Translate("label_stage"), Played() + 1));
  ExtensionMethods::SafeSetText(rewardText, "0");
  ShowBonus();
  // A count left over from an earlier showing would go on writing its own numbers into rewardText.
  counting_.Stop();
  if (ReferenceRewardUniversal* reward = Reward())
    Start(CountReward(static_cast<int32_t>(reward->GetAmount(Payer(), 1))), &counting_);
  ExtensionMethods::SafeSetGOstate(buttonToGarage, useGarageButton);
  UTExtensions::SafeSetState(buttonToGarage, useGarageButton);
  // Overrides what the ShowCar calls did to the x2 button: with one car or none it is offered at
  // once, with two it waits until the rare car's progress has been raised.
  SetButtonsState(!newRareCar_ || !newCar_, true);
  // SetButtonsState returns before its own check when there is no x2Button, so the disablers are
  // asked here in any case.
  DisablersCheck();
  ExtensionMethods::SafeSetBool(animator, "x2", true);
  if (data_) {
    data_->Set("soft_reward", 0);
    data_->Set("soft_reward_bonus", 0);
  }
  StopPulse();
}

void WindowResultTraffic::AfterHide(const Params& parameters) {
  StopPulse();
  PassingWindow::AfterHide(parameters);
}

// Clears both icons without asking which car was unlocked, because AfterShow calls it when the car
// fields already belong to the new run.
void WindowResultTraffic::StopPulse() {
  for (engine::Image* icon : {newCarBlock->iconFill.Get(), newRareCarBlock->iconFill.Get()}) {
    if (icon) TweenExtensions::StopAllTweens(icon->transform);
  }
}

// What the run has earned beside the level's reward, by brushing past cars.
void WindowResultTraffic::ShowBonus() {
  ReferenceRewardUniversal* bonus = level_ ? level_->RewardBonus() : nullptr;
  const double amount = bonus ? bonus->GetAmount(Payer(), 1) : 0;
  ExtensionMethods::SafeSetGOstate(bonusText, amount > 0);
  if (amount > 0) ExtensionMethods::SafeSetText(bonusText, "+" + bonus->GetAmountString(Payer()));
}

// Counts up by 1 and then by 3, a hundredth of a second apart: for 9 it shows 0, 1, 4, 7, and the
// last line sets the exact 9. Below 1 it ends at once and leaves the "0" from AfterShow.
Routine WindowResultTraffic::CountReward(int32_t amount) {
  if (amount < 1) co_return;
  for (int32_t shown = 0; shown <= amount; shown += shown == 0 ? 1 : 3) {
    ExtensionMethods::SafeSetText(rewardText, std::to_string(shown));
    co_await engine::Seconds(0.01f);
  }
  ExtensionMethods::SafeSetText(rewardText, std::to_string(amount));
}

// The two cars

void WindowResultTraffic::ShowCar(NewCarBlock* block, DataUnitTraffic* car) {
  ExtensionMethods::SafeSetGOstate(block->view, car);
  if (car) {
    const auto progress = static_cast<float>(car->Progress);
    // The old progress is where the later run in UpdateCar starts: at 0.4 the counter begins at 40
    // and the bar at 0.4.
    if (block->counter) block->counter->InitValue(progress * 100);
    if (block->bar) block->bar->InitValue(progress);
  }
  UpdateCar(block, car, false);
  if (block->view && car) {
    SetButtonsState(false, false);
    block->view->PlayAnimation(UIAnimationEvent::Open);
  } else {
    // Without a car or a view no animation will report back, so the buttons open and the progress
    // is raised right here.
    SetButtonsState(true, false);
    IncrementCar(block, car, false);
  }
}

void WindowResultTraffic::UpdateCar(NewCarBlock* block, DataUnitTraffic* car, bool rewarded) {
  if (car) {
    ReferenceUnitTraffic* reference = car->Reference();
    ExtensionMethods::SafeSetSprite(block->icon, reference->GetIcon({"lock"}));
    ExtensionMethods::SafeSetSprite(block->iconFill, reference->GetIcon());
    const auto progress = static_cast<float>(car->Progress);
    // Only a raised progress takes time: from 0.4 to 0.6 the counter runs from 40 to 60 in 1.5
    // seconds.
    const float time = rewarded ? 1.5f : 0;
    if (block->counter) block->counter->StartCounter(progress * 100, CounterAnimator::fromLast, time);
    if (block->bar) block->bar->StartCounter(progress, SliderAnimator::fromLast, time);
    auto* scheme = OptionalServices::ByKey<IColorScheme>(StaticType::ColorSchemeSystem);
    const engine::Color white = engine::Color::White();
    const engine::Color color =
        scheme ? scheme->GetColor(legendaryStringKey + std::to_string(reference->rare), white) : white;
    for (engine::Image* effect : block->effects) ExtensionMethods::SafeSetColor(effect, color);
  }
  // A missing car counts as near, one with a progress of 1 or more does not. So the x2 button goes
  // away once a car is complete, and with two cars only the rare block can bring it up.
  const auto isNear = [](DataUnitTraffic* other) { return !other || other->Progress < 1; };
  if (block == newCarBlock) {
    SetButtonsState(rewarded && !newRareCar_ && isNear(newCar_), true);
  } else {
    SetButtonsState(rewarded && isNear(newRareCar_) && isNear(newCar_), true);
  }
}

void WindowResultTraffic::IncrementCar(NewCarBlock* block, DataUnitTraffic* car, bool rewarded) {
  if (car) car->IncrementProgress(Played());
  UpdateCar(block, car, rewarded);
}

bool WindowResultTraffic::OnCarViewComplete(NewCarBlock* block, DataUnitTraffic* car, UTView* source,
                                            UIAnimationEvent event) {
  // False lets OnViewComplete try the next block. True means the view was this block's, even if
  // the event, like Hold, leads to no further step.
  if (source != block->view) return false;
  const auto go = [&](UIAnimationEvent next) {
    source->PlayAnimation(car ? next : UIAnimationEvent::Actuate);
  };
  if (event == UIAnimationEvent::Open) {
    IncrementCar(block, car, true);
    go(UIAnimationEvent::Custom1);
  } else if (event == UIAnimationEvent::Custom1) {
    SetButtonsState(true, false);
    go(UIAnimationEvent::Custom2);
  } else if (event == UIAnimationEvent::Custom2) {
    // The animation may end after the window has closed; a pulse started then would come too late
    // for the StopPulse in AfterHide.
    if (OnScreen() && car && car->Unlocked() && block->iconFill)
      TweenExtensions::TweenScale(block->iconFill->transform, {}, 1.1f, 0.15f, TweenMode::PingPong, -1, true);
    go(UIAnimationEvent::Hold);
  }
  return true;
}

void WindowResultTraffic::OnViewComplete(UTView* source, UIAnimationEvent event) {
  if (OnCarViewComplete(newCarBlock, newCar_, source, event)) return;
  if (OnCarViewComplete(newRareCarBlock, newRareCar_, source, event)) return;
  if (event == UIAnimationEvent::Open) source->PlayAnimation(UIAnimationEvent::Hold);
}

// The buttons

void WindowResultTraffic::SetButtonsState(bool state, bool forADS) {
  const auto set = [state](engine::Button* button) {
    ExtensionMethods::SafeSetGOstate(button, state);
    if (button) button->SetEnabled(state);
  };
  // The flag splits the buttons: false means garage, close and OK, true means x2 alone. With
  // useGarageButton off the garage button is not touched, so it stays as AfterShow set it.
  if (!forADS) {
    for (engine::Button* button :
         {useGarageButton ? buttonToGarage.Get() : nullptr, closeWindowButton.Get(), okButton.Get()})
      set(button);
    if (state && okButton) UTExtensions::SafeAnimate(viewSkipBtn, UIAnimationEvent::Open);
    return;
  }
  if (!x2Button) return;
  x2Button->object->SetActive(state);
  // The disablers come after SetActive, which could otherwise undo their work. They may switch the
  // button off again, hence the fresh look at IsActiveSelf before its view opens.
  DisablersCheck();
  x2Button->SetEnabled(state);
  if (state && x2Button->object->IsActiveSelf()) UTExtensions::SafeAnimate(viewX2Btn, UIAnimationEvent::Open);
}

void WindowResultTraffic::DisablersCheck() {
  for (LevelDisabler* disabler : disablers) disabler->Disable(Played());
}

// However the advert ends, it leads on from here.
void WindowResultTraffic::OnX2Click() {
  for (engine::Button* button : {x2Button.Get(), okButton.Get(), buttonToGarage.Get()}) {
    if (button) button->SetEnabled(false);
  }
  priceX2Ads->Pay(Payer(), {this, &WindowResultTraffic::AfterPay}, 1);
}

void WindowResultTraffic::AfterPay(bool result) {
  // Only here does this window pay anything itself: OnOkClick and OnUnlockTween go on without
  // paying. A failed advert still completes the level, just with a warning queued.
  if (result) {
    if (ReferenceRewardUniversal* reward = Reward()) reward->Pay(Payer(), {}, 1);
    ReferenceRewardUniversal* bonus = level_ ? level_->RewardBonus() : nullptr;
    if (bonus && bonus->Amount() > 0) bonus->Pay(Payer(), {}, 1);
  } else if (IEventsQueue* queue = EventsQueue()) {
    // In the menu: the way there would close it at once.
    queue->AddToQueue(StaticType::UI, Message::ShowWarning, false, {});
  }
  CompleteLevel(result, pageState_);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  UTExtensions::SafeAnimate(subViews, UIAnimationEvent::Open);
}

void WindowResultTraffic::Close(float, const Params&) {
  // Closing counts as OK only while OK could be pressed. Before that button appears, during the
  // advert or after a first press it does nothing, so the level isn't completed twice this way.
  if (okButton && okButton->object->IsActive() && okButton->IsEnabled()) OnOkClick();
}

void WindowResultTraffic::OnOkClick() {
  CompleteLevel(false, pageState_);
  if (okButton) okButton->SetEnabled(false);
}

void WindowResultTraffic::OnUnlockTween() {
  buttonToGarage->SetEnabled(false);
  pageState_ = Page::Shop;
  CompleteLevel(false, Page::Shop);
}

DataUnitTraffic* WindowResultTraffic::CarForKeys() {
  const auto* held = keys.GetData<DataLong>();
  auto* cars = GetDatas<DataUnitsTraffic>(dataUnits.referenceType);
  return held && held->Value() >= 2 && cars ? cars->NextLegendaryUnit() : nullptr;
}

// The first match returns, so the order is the priority: an unlocked car, rare before plain, then
// the garage if asked for, then boxes, then the current car's upgrade or colour. CompleteLevel
// queues the garage or the boxes when something ahead of them has won.
std::pair<Page, DataUnitTraffic*> WindowResultTraffic::NextPage(Page asked) {
  auto* cars = GetDatas<DataUnitsTraffic>(dataUnits.referenceType);
  DataUnitTraffic* car = cars ? cars->Current() : nullptr;
  if (!car) DebugTools::Error(this, DebugSubject::PROG, "UNIT IS NULL");
  if (newRareCar_ && newRareCar_->Unlocked()) return {Page::UnitFreeUpgrade, newRareCar_};
  if (newCar_ && newCar_->Unlocked()) return {Page::UnitFreeUpgrade, newCar_};

  if (asked == Page::Shop) return {asked, car};
  if (DataUnitTraffic* legendary = CarForKeys()) return {Page::LootBoxProcessing, legendary};

  const int64_t played = Played();
  // At 4 an upgrade is tried first, then a colour if there is none; at 5 neither; at 6 only the
  // upgrade. Below 4, or without a current car, the asked page stays.
  if (!car || played < 4) return {asked, car};
  if (played % 2 == 0 && car->CanUpgrade()) return {Page::Upgrade, car};
  if (played % 4 == 0 && !car->Colors->AvailableToBuy().empty()) return {Page::NewColor, car};
  return {asked, car};
}

void WindowResultTraffic::CompleteLevel(bool x2, Page asked) {
  // Whoever leaves at once doesn't see the bars rise.
  for (DataUnitTraffic* car : {newCar_.Get(), newRareCar_.Get()}) {
    // A car whose bar has already risen gets a second call with the same level number, so this
    // relies on IncrementProgress to recognise a repeat.
    if (car) car->IncrementProgress(Played());
  }
  // Asked after the increments, since NextPage looks at whether the cars are unlocked.
  const auto [page, car] = NextPage(asked);
  // What has to wait for a new car or for the garage opens when he is back in the menu.
  const auto openLater = [](const Params& request) {
    if (IEventsQueue* queue = EventsQueue())
      queue->AddToQueue(StaticType::UI, Message::RequestPage, false, request);
  };
  // Say the garage was pressed, a car has just been unlocked and CarForKeys finds one as well: the
  // new car's page opens now, and the garage and the boxes are queued in that order.
  if (asked == Page::Shop && page != Page::Shop) openLater({Page::Shop});
  DataUnitTraffic* legendary = page == Page::LootBoxProcessing ? nullptr : CarForKeys();
  if (legendary) openLater({Page::LootBoxProcessing, legendary});
  if (data_) {
    data_->Set("x2", x2);
    AnalyticsBase::Report("level_finish", data_);
  }
  const bool isAlone = page == Page::Upgrade || page == Page::LootBoxProcessing;
  ExtensionsBase::Reaction(
      StaticType::UI, Message::ToHangar,
      {x2, BattleResult::Victory, page, isAlone ? WindowRequestType::None : WindowRequestType::OnlyShow,
       false, false, car});
  // Neither the doubled reward nor the garage is followed by an advert. The page chosen decides,
  // not the one asked for: a garage visit put off by a new car still brings one.
  if (page != Page::Shop && !x2)
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestADS,
                             {std::string("common"), RequestADSType::Interstitial});
}

void WindowResultTraffic::Describe(engine::Type& type) {
  type.Field("levelText", &WindowResultTraffic::levelText);
  type.Field("okButton", &WindowResultTraffic::okButton);
  type.Field("x2Button", &WindowResultTraffic::x2Button);
  type.Field("rewardText", &WindowResultTraffic::rewardText);
  type.Field("bonusText", &WindowResultTraffic::bonusText);
  type.Field("priceX2Ads", &WindowResultTraffic::priceX2Ads);
  type.Field("useGarageButton", &WindowResultTraffic::useGarageButton);
  type.Field("buttonToGarage", &WindowResultTraffic::buttonToGarage);
  type.Field("dataUnits", &WindowResultTraffic::dataUnits);
  type.Field("disablers", &WindowResultTraffic::disablers);
  type.Field("newCarsPlacer", &WindowResultTraffic::newCarsPlacer);
  type.Field("newCarBlock", &WindowResultTraffic::newCarBlock);
  type.Field("newRareCarBlock", &WindowResultTraffic::newRareCarBlock);
  type.Field("view", &WindowResultTraffic::view);
  type.Field("viewX2Btn", &WindowResultTraffic::viewX2Btn);
  type.Field("viewSkipBtn", &WindowResultTraffic::viewSkipBtn);
  type.Field("subViews", &WindowResultTraffic::subViews);
  type.Field("legendaryStringKey", &WindowResultTraffic::legendaryStringKey);
  type.Field("keys", &WindowResultTraffic::keys);
}
ENGINE_TYPE(WindowResultTraffic)

}  // namespace Morvik::UI::TRAFFIC
