/*
 * Runs the daily bonus page: a row of days, the progress through them and one button that takes
 * the current day. AfterShow looks up the counter, builds the days and sets the button by
 * IsOffered. A press goes through AfterTween, which asks IsOffered again, notes the offer as
 * taken, marks the day, pays the reward and requests the congratulation page. The counter says how
 * many days are taken, and so also which index comes next.
 */
#include "projects/crowd/screens/rewards/WindowDailyBonusCommon.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "data/requirements/RequirementTimeResource.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "economy/rewards/claims/DataRewardCounter.h"
#include "economy/rewards/claims/ReferenceRewardCounter.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "projects/crowd/screens/rewards/ItemDailyBonusCrowd.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowDailyBonusCommon::WhenCreated() {
  Window::WhenCreated();
  UTExtensions::SafeSetPress(buttonGet, this, &WindowDailyBonusCommon::AfterTween);
}

void WindowDailyBonusCommon::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  rewardCounter_ = GetData<DataRewardCounter>(ReferenceType::RewardsCounter, dataRewardCounterId);
  // The days have to be built before IsOffered is asked, because it compares the counter with the
  // size of items_.
  if (rewardCounter_) MakeDays();
  AllowGet(IsOffered());
}

void WindowDailyBonusCommon::AllowGet(bool isOffered) {
  UTExtensions::SafeSetInteractable(buttonGet, isOffered);
  ExtensionMethods::SafeSetText(captionGet,
                                ExtensionMethods::Translate(isOffered ? "daily_get" : "daily_tomorrow"));
}

void WindowDailyBonusCommon::MakeDays() {
  const auto& rewards = rewardCounter_->Reference()->Rewards()->items;
  const int32_t taken = rewardCounter_->Counter();
  const auto total = static_cast<int32_t>(rewards.size());
  ExtensionMethods::SafeSetText(text, engine::Text::Format("{0}/{1}", taken, total));
  // With 3 of 7 taken the text is "3/7" and the slider stands at about 0.43. An empty list counts
  // as complete, which avoids a division by zero.
  ExtensionMethods::SafeSetValue(slider,
                                 total > 0 ? static_cast<float>(taken) / static_cast<float>(total) : 1);
  ListItem::DestroyAll(items_);
  for (ReferenceRewardUniversal* reward : rewards)
    items_.push_back(
        ExtensionMethods::Create<ItemDailyBonusCrowd>(UIItemType::ItemDailyBonus, root, {taken, reward}));
}

// A chain that doesn't begin anew comes to an end, and an offer is taken once, however often the page opens.
bool WindowDailyBonusCommon::IsOffered() {
  // This also keeps the index in AfterTween within items_: with 7 days, a counter of 7 offers
  // nothing.
  if (!rewardCounter_ || rewardCounter_->Counter() >= std::ssize(items_)) return false;
  auto* last = lastTaken.GetData<DataLong>();
  // An offer is known by its time. Without a stored value to compare with, only the counter limits
  // the taking.
  return !last || last->Value() != OfferTime();
}

int64_t WindowDailyBonusCommon::OfferTime() {
  RequirementTimeResource* wait = rewardCounter_->Reference()->Requirement();
  DataResource* start = wait ? wait->DataResource() : nullptr;
  // With no time requirement or no resource behind it, each offer has the time 0.
  return start ? static_cast<int64_t>(start->Value()) : 0;
}

void WindowDailyBonusCommon::AfterTween() {
  if (!IsOffered() || !buttonGet->interactable) return;  // it was pressed twice
  AllowGet(false);
  if (auto* last = lastTaken.GetData<DataLong>()) last->Set(OfferTime());
  // The day is looked up before Get() is called on the counter, while Counter() is still the index
  // that IsOffered checked.
  if (ItemDailyBonusCrowd* today = items_[rewardCounter_->Counter()]) today->Get();
  ReferenceRewardUniversal* reward = rewardCounter_->Get();
  if (!reward) return;
  reward->Pay(Payer(), {}, 1);
  Congratulate(reward);
}

void WindowDailyBonusCommon::Congratulate(ReferenceRewardUniversal* reward) {
  std::string name = "+";
  std::string icon;
  // An amount of 50 reads "+50" beside the dollar icon. A unit replaces both the name and the icon
  // with its own further down.
  if (reward->ResourceType() == ReferenceType::Resources) {
    name += engine::ToText(reward->Amount());
    icon = "UI/Icons/Res/dollar_icon_320x320";
  }
  ReferenceName* unit =
      reward->ResourceType() == ReferenceType::Units ? reward->ReferenceResource() : nullptr;
  if (unit) {
    name = unit->Name();
    icon = unit->Icon();
  }
  ExtensionsBase::Reaction(
      StaticType::UI, Message::RequestPage,
      {Page::CongratulationUniversal, Page::Base, std::string("window_daily_caption"), name, icon, reward});
}

void WindowDailyBonusCommon::Describe(engine::Type& type) {
  type.Field("root", &WindowDailyBonusCommon::root);
  type.Field("slider", &WindowDailyBonusCommon::slider);
  type.Field("text", &WindowDailyBonusCommon::text);
  type.Field("buttonGet", &WindowDailyBonusCommon::buttonGet);
  type.Field("captionGet", &WindowDailyBonusCommon::captionGet);
  type.Field("dataRewardCounterId", &WindowDailyBonusCommon::dataRewardCounterId);
  type.Field("lastTaken", &WindowDailyBonusCommon::lastTaken);
}
ENGINE_TYPE(WindowDailyBonusCommon)

}  // namespace Morvik
