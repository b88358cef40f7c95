/*
 * Runs the calendar window: it creates one item for each reward of the daily counter, and lets the
 * player claim the next one when the counter's requirement has no time left. The counter decides
 * which day is next and the requirement when it is due. Claiming pays the reward, renews the wait,
 * asks for a save and redraws. The items are created once, at the start, and afterwards only
 * initialized again.
 */
#include "projects/farm/screens/gifts/WindowDaily.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/ProfileBase.h"
#include "economy/rewards/claims/DataRewardCounter.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/farm/screens/gifts/GiftPopup.h"
#include "projects/farm/screens/gifts/ItemDaily.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowDaily::WhenStarted() {
  WindowFarm::WhenStarted();
  if (!IsPlaying()) return;
  for (UIAnimationEvent event : {UIAnimationEvent::Open, UIAnimationEvent::Custom1, UIAnimationEvent::Custom2,
                                 UIAnimationEvent::Custom3})
    UTExtensions::SafeAnimate(view, event);
  UTExtensions::SafeSetPress(btnClose, this, &WindowDaily::OnCloseWindowClick);
  UTExtensions::SafeSetPress(btnClaim, this, &WindowDaily::Claim);
  DataRewardCounter* daily = CurrentDaily();
  if (!daily) return;
  for (ReferenceRewardUniversal* reward : daily->Reference()->rewards->items) {
    // The result is stored even if it is null, so that the index of an item stays the index of its
    // reward. UpdateUI skips the empty places.
    items_.push_back(ExtensionMethods::Create<ItemDaily>(UIItemType::ItemDailyBonus, itemsParent,
                                                         {reward, daily->Counter()}));
  }
}

DataRewardCounter* WindowDaily::CurrentDaily() {
  // Looked up once and then kept. While nothing is found, each call tries again.
  if (!currentDaily_)
    currentDaily_ = GetData<DataRewardCounter>(ReferenceType::RewardsCounter, dataCounterId);
  return currentDaily_;
}

bool WindowDaily::NextDayExists() {
  DataRewardCounter* daily = CurrentDaily();
  // With 30 rewards a count of 29 still has one left, and a count of 30 has none.
  return daily && daily->Counter() < std::ssize(daily->Reference()->rewards->items);
}

// The order matters: NextDayExists also makes sure that there is a counter, which the second half
// uses unchecked.
bool WindowDaily::IsDue() { return NextDayExists() && CurrentDaily()->Reference()->requirement->Left() <= 0; }

void WindowDaily::Reaction(Message message, const Params& parameters) {
  WindowFarm::Reaction(message, parameters);
  if (message == Message::DailyNotification) UpdateUI();
}

void WindowDaily::AfterShow(const Params& parameters) {
  WindowFarm::AfterShow(parameters);
  const int32_t month = engine::Client::Current().clock.Local().month;
  ExtensionMethods::SafeSetText(title2, ExtensionMethods::Translate("month_" + std::to_string(month)));
  UpdateUI();
}

void WindowDaily::UpdateUI() {
  DataRewardCounter* daily = CurrentDaily();
  if (!daily) return;
  // Three states: the gift can be claimed, it still waits, or all of them are taken. They complete
  // the translation key, as in daily_button_claim.
  const char* state = IsDue() ? "claim" : NextDayExists() ? "tomorrow" : "nextMonth";
  UTExtensions::SafeSetInteractable(btnClaim, IsDue());
  ExtensionMethods::SafeSetText(textButton,
                                ExtensionMethods::Translate(std::string("daily_button_") + state));
  const std::vector<Ref<ReferenceRewardUniversal>>& rewards = daily->Reference()->rewards->items;
  for (size_t i = 0; i < items_.size(); i++) {
    // Relies on items_ having been filled from this same list in the same order; the rewards are
    // not checked against its length.
    if (items_[i]) items_[i]->Initialize({rewards[i].Get(), daily->Counter()});
  }
}

void WindowDaily::Claim() {
  // The press takes a moment, in which a second one may have begun.
  if (!IsDue()) return;
  PlaySound(soundGet);
  DataRewardCounter* daily = CurrentDaily();
  // The check above guarantees a counter that still has a reward to give.
  ReferenceRewardUniversal* reward = daily->Get();
  GiftPopup::Send(reward);
  reward->Do(Payer(), {}, 1);
  // Comes before the redraw, since UpdateUI asks the requirement how much time is left to set the
  // button and the note on the next day.
  daily->Reference()->requirement->Update(Payer());
  if (auto* profile = As<ProfileBase>(Payer())) profile->SaveSoon();
  UpdateUI();
}

void WindowDaily::Describe(engine::Type& type) {
  type.Field("view", &WindowDaily::view);
  type.Field("btnClose", &WindowDaily::btnClose);
  type.Field("btnClaim", &WindowDaily::btnClaim);
  type.Field("itemsParent", &WindowDaily::itemsParent);
  type.Field("title2", &WindowDaily::title2);
  type.Field("textButton", &WindowDaily::textButton);
  type.Field("dataCounterId", &WindowDaily::dataCounterId);
  type.Field("soundGet", &WindowDaily::soundGet);
}
ENGINE_TYPE(WindowDaily)

}  // namespace Morvik
