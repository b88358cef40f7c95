/*
 * Shows a row of daily presents in an upright and a lying layout and pays out one of them per
 * calendar day. UpdateData, run on each showing, compares the stored day with today, allows or
 * blocks the buttons, restarts the row after a gap and builds the cells for both layouts. Collect
 * marks the current cell, stores today, pays the reward and closes the window, while a separate
 * routine announces the money bit by bit.
 */
#include "screens/hub/WindowsDailyBonus.h"

#include <chrono>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/routines/ICoroutines.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataLong.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "economy/rewards/claims/DataRewardCounter.h"
#include "economy/rewards/claims/ReferenceRewardCounter.h"
#include "engine/device/Screen.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/widgets/Button.h"
#include "media/vibration/IVibrationSystem.h"
#include "screens/hub/ItemDailyBonus.h"
#include "screens/wallet/CoinShower.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

engine::DateTime Today() { return engine::Client::Current().clock.Local(); }

}  // namespace

int64_t WindowsDailyBonus::DaysSince(int64_t dayOfYear) {
  // The value for longAgo only has to exceed 1, so that UpdateData both allows collecting and
  // restarts the row.
  constexpr int64_t longAgo = 183, mostSetBack = 3;
  if (dayOfYear <= 0) return longAgo;
  const engine::DateTime today = Today();
  // Zero or less means that nothing can be collected: a stored day 100 with the clock back at day
  // 98 gives -2.
  const int64_t days = today.dayOfYear - dayOfYear;
  // A few days ahead of today is a clock that was set back; more is last year.
  if (days >= -mostSetBack) return days;
  // Adds the length of last year. Stored day 364 and today day 2 give -362 + 365 = 3; after a leap
  // year, day 366 and day 1 give -365 + 366 = 1.
  return days + (std::chrono::year(today.year - 1).is_leap() ? 366 : 365);
}

void WindowsDailyBonus::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(collectButtonV, this, &WindowsDailyBonus::Collect);
  UTExtensions::SafeSetPress(collectButtonH, this, &WindowsDailyBonus::Collect);
  // Neither layout fits the other's screen, and a game needn't send ChangeOrientation.
  engine::Client::Current().Of<engine::Screen>().turned.Add(this, &WindowsDailyBonus::FitScreen);
}

void WindowsDailyBonus::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  // Ignored while the window is off screen, since AfterShow fits the layout anyway.
  if (message == Message::ChangeOrientation && onScreen) SetOrientation(parameters.Get<bool>());
}

void WindowsDailyBonus::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // The turned event tells only of changes, so the present position is read on each showing.
  FitScreen();
  UpdateData();
}

void WindowsDailyBonus::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  Event(Message::CheckAddMoney, {true});
}

void WindowsDailyBonus::FitScreen() {
  SetOrientation(engine::Client::Current().Of<engine::Screen>().IsLying());
}

void WindowsDailyBonus::SetOrientation(bool landscape) {
  ExtensionMethods::SafeSetGOstate(landscapeViewPort, landscape);
  ExtensionMethods::SafeSetGOstate(portraitViewPort, !landscape);
}

void WindowsDailyBonus::UpdateData() {
  dailyCurrent_ = GetData<DataLong>(ReferenceType::Longs, dailyLongsId);
  dailyDaysBefore_ = GetData<DataLong>(ReferenceType::Longs, dailyDatesBeforeId);
  dataDaily_ = GetData<DataRewardCounter>(ReferenceType::RewardsCounter, dailyDataId);
  // Without both stored values there is no telling which day is due, so the buttons are blocked
  // and no cells are made.
  if (!dailyCurrent_ || !dailyDaysBefore_) return AllowCollect(false);
  const int64_t days = DaysSince(dailyDaysBefore_->Value());
  AllowCollect(days > 0);
  // One day since the last present continues the row; two or more restart it. The reset comes
  // before MakeCells because each cell reads the counter when it is drawn.
  if (days > 1) dailyCurrent_->Set(0);
  MakeCells(itemsV_, verticalItemsPlacer);
  MakeCells(itemsH_, horizontalItemPlacer);
}

void WindowsDailyBonus::MakeCells(Cells& cells, const std::vector<Ref<engine::Transform>>& slots) {
  ListItem::DestroyAll(cells);
  if (!dataDaily_) return;
  const auto& rewards = dataDaily_->Reference()->Rewards()->Items();
  // The shortest limit wins: a dailyCount of 7 with 5 rewards and 6 slots makes 5 cells.
  for (int32_t day = 0; day < dailyCount && day < std::ssize(rewards) && day < std::ssize(slots); day++)
    cells.push_back(ExtensionMethods::Create<ItemDailyBonus>(UIItemType::ItemDailyBonus, slots[day],
                                                             {rewards[day], day}));
}

void WindowsDailyBonus::AllowCollect(bool allow) {
  UTExtensions::SafeSetInteractable(collectButtonV, allow);
  UTExtensions::SafeSetInteractable(collectButtonH, allow);
}

void WindowsDailyBonus::Collect() {
  // The button stays on during its press, so two clicks may arrive.
  if (!dataDaily_ || !dailyCurrent_ || !dailyDaysBefore_ || DaysSince(dailyDaysBefore_->Value()) <= 0) return;
  // Both layouts are marked, so the cell looks collected even if the screen is turned now.
  for (const Cells* cells : {&itemsV_, &itemsH_}) {
    if (cells->empty()) continue;
    // The remainder keeps the index within the cells: a counter of 7 with 7 cells picks the first.
    if (ItemDailyBonus* cell = (*cells)[static_cast<size_t>(dailyCurrent_->Value()) % cells->size()])
      cell->OnItemClick();
  }
  ReferenceRewardUniversal* reward = dataDaily_->Get();
  // Storing today before paying makes a second click see 0 days and return. It happens even when
  // there is no reward to pay.
  dailyDaysBefore_->Set(Today().dayOfYear);
  if (reward) {
    const double amount = reward->GetAmount(Payer(), 1);
    Event(Message::CheckAddMoney, {amount});
    reward->Pay(Payer(), {}, 1);
    // Not on this window, which closes before a large amount is through.
    if (Coroutines()) Coroutines()->StartStaticCoroutine(this, AnnounceMoney(amount));
  }
  AllowCollect(false);
  if (auto* vibration = OptionalServices::VibrationSystem()) vibration->Vibrate(200);
  // Collect doesn't need the window to be on screen, but closing it does.
  if (onScreen) Close(2);
}

Routine WindowsDailyBonus::AnnounceMoney(double amount) {
  // Counts in whole steps, so 2.5 sends three messages, and 100 takes about a second. The routine
  // is static and gets the amount by value, so it uses no state of the window.
  for (double told = 0; told < amount; told++) {
    ExtensionsBase::Reaction(StaticType::UI, Message::AddMoney, CoinShower::OneCoin());
    co_await engine::Seconds(0.01f);
  }
}

void WindowsDailyBonus::Describe(engine::Type& type) {
  type.Field("collectButtonV", &WindowsDailyBonus::collectButtonV);
  type.Field("collectButtonH", &WindowsDailyBonus::collectButtonH);
  type.Field("verticalItemsPlacer", &WindowsDailyBonus::verticalItemsPlacer);
  type.Field("horizontalItemPlacer", &WindowsDailyBonus::horizontalItemPlacer);
  type.Field("portraitViewPort", &WindowsDailyBonus::portraitViewPort);
  type.Field("landscapeViewPort", &WindowsDailyBonus::landscapeViewPort);
  type.Field("dailyCount", &WindowsDailyBonus::dailyCount);
  // The cells look up the counter by an id of their own, which has to name the same value as this
  // one.
  type.Field("dailyLongsId", &WindowsDailyBonus::dailyLongsId);
  type.Field("dailyDatesBeforeId", &WindowsDailyBonus::dailyDatesBeforeId);
  type.Field("dailyDataId", &WindowsDailyBonus::dailyDataId);
}
ENGINE_TYPE(WindowsDailyBonus)

}  // namespace Morvik
