/*
 * Shows short toasts for plots whose interval or profits changed and for NewPopup messages, and a
 * banner when the rank rises. Both sources of toasts end in NewPopup, which picks a lane from a
 * running count, closes what is already there and starts the new toast. OnPopupEnd removes a toast
 * when its animation completes, and restarts the count once none is left. Toasts and banner pass
 * through FitStay before they play, so that their delays suit the present speed of the tweens.
 */
#include "projects/farm/screens/hud/WindowPopups.h"

#include <algorithm>
#include <array>
#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/device/Screen.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/farm/data/PopupType.h"
#include "projects/farm/data/plots/DataSlotsFarm.h"
#include "projects/farm/data/season/DataFarm.h"
#include "projects/farm/screens/FarmTexts.h"
#include "projects/farm/screens/hud/ItemPopup.h"
#include "projects/farm/screens/sky/Weather.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

namespace {

// The running count takes them in turn: toasts 0, 1 and 2 get x -350, -1020 and -1690. Toast 3
// gets -350 again and pushes toast 0 out if that is still there.
constexpr std::array<engine::Vector2, 3> lanes{{{-350, 100}, {-1020, 100}, {-1690, 100}}};
// On an upright screen there is only the place beside the gold, which has to be seen while it is spent.
constexpr engine::Vector2 onlyUprightLane{-231, 100};
constexpr engine::Vector2 uprightSize{440, 128};

constexpr float stop = -120;    // where toasts stay for a while
// Added to stop, so a pushed toast ends at y -120 - 220 = -340.
constexpr float wayOut = -220;  // from there, when the next toast pushes one out

bool IsLying() { return engine::Client::Current().Of<engine::Screen>().IsLying(); }

engine::Vector2 LaneOf(int32_t popup) { return IsLying() ? lanes[popup % lanes.size()] : onlyUprightLane; }

}  // namespace

DataFarm* WindowPopups::Farm() {
  if (!farm_) farm_ = GetDatas<DataFarm>(ReferenceType::Farm);
  return farm_;
}

void WindowPopups::WhenStarted() {
  Window::WhenStarted();
  if (!IsPlaying()) return;
  for (DataSlotFarm* plot : Farm()->Slots()->ItemsOf<DataSlotFarm>()) {
    plot->OnLocalIntervalModChanged.Add(this, [this, plot] { NewPopup({PopupType::Interval, plot}); });
    plot->OnLocalProfitsModChanged.Add(this, [this, plot] { NewPopup({PopupType::Profits, plot}); });
  }
}

void WindowPopups::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::NewPopup) NewPopup(parameters);
  IRank* rank = Farm()->Rank() ? Farm()->Rank()->Current() : nullptr;
  // Set only while it is still 0. Later pages must leave it alone, because ShowLevelUp counts the
  // rewards from here.
  if (message == Message::SetPage && rank && rewardedLevel_ == 0) rewardedLevel_ = rank->Level();
  if (message == Message::RankUp) ShowLevelUp();
}

void WindowPopups::NewPopup(const Params& parameters) {
  auto* popup = ExtensionMethods::Create<ItemPopup>(UIItemType::ItemPopup, transform, parameters);
  const engine::Vector2 lane = LaneOf(popupsHelper_++);
  popup->Rect()->SetAnchoredPosition(lane);
  if (!IsLying()) popup->Rect()->SetSizeDelta(uprightSize);
  // This runs before the new toast joins items_, or it would close itself. Comparing floats
  // exactly works because x comes from the same constants and both moves keep it.
  for (ItemPopup* other : items_) {
    if (other->Rect()->AnchoredPosition().x == lane.x) other->View()->PlayAnimation(UIAnimationEvent::Close);
  }
  items_.push_back(popup);

  UTView* view = popup->View();
  UTAnimation* visit = view->GetSet(UIAnimationEvent::Custom1);
  // Both targets are set before anything plays. The one for Close waits until a later toast takes
  // this lane.
  visit->SetValueForFirst(UTAnimation::Type::Move, {lane.x, stop, 0, 0});
  FitStay(visit, 1);
  view->GetSet(UIAnimationEvent::Close)
      ->SetValueForFirst(UTAnimation::Type::Move, {lane.x, stop + wayOut, 0, 0});
  view->OnAnimationCompleted.Add(this, &WindowPopups::OnPopupEnd);
  view->PlayAnimation(UIAnimationEvent::Custom1);
  PlaySound(soundPopup);
}

float WindowPopups::FitStay(UTAnimation* visit, float factor) {
  const float fitting = Farm()->IsBonusSunActive() ? Weather::hurry : 1;
  // Dividing by the old factor first brings back the plain delay. If hurry were 2, a delay of 3
  // would become 6 under the sun, and 6 * 1 / 2 = 3 again after it.
  for (UTAnimation::Item* item : visit->items) item->delay *= fitting / factor;
  return fitting;
}

void WindowPopups::OnPopupEnd(UTView* view, UIAnimationEvent event) {
  // Custom1 ends a toast that has stayed its time, Close one that was pushed out. Whichever
  // completes first removes it; a later one finds no match below.
  if (event != UIAnimationEvent::Custom1 && event != UIAnimationEvent::Close) return;
  const auto ended = std::ranges::find_if(items_, [&](ItemPopup* popup) { return popup->View() == view; });
  if (ended == items_.end()) return;
  ItemPopup* popup = *ended;
  items_.erase(ended);
  popup->DestroySelf();
  if (items_.empty()) popupsHelper_ = 0;
}

void WindowPopups::ShowLevelUp() {
  IRankSystem* ranks = Farm()->Rank();
  const int64_t level = ranks->Current()->Level();
  textLevelUp->SetText(FarmTexts::Level(level));
  // A rank is paid when it is left, and there may be several at once.
  double paid = 0;
  // Going from level 3 to 5 adds up ranks 3 and 4, but not 5, which has only been reached. The
  // exchange moves the mark at once, so the next banner starts from 5. Only the first reward of a
  // rank is counted, and the sum is only shown here.
  for (int64_t left = std::exchange(rewardedLevel_, level); left < level; left++) {
    const ReferenceRewardsUniversal* rewards = ranks->GetRank(static_cast<int32_t>(left))->Rewards();
    if (left > 0 && rewards && !rewards->items.empty()) paid += rewards->items.front()->Amount();
  }
  valueLevelUp->SetText(paid > 0 ? "+" + engine::ToText(paid) : "");
  // The banner keeps its view between uses, so its delays still carry the last factor. A toast is
  // new each time and starts from 1.
  levelUpStay_ = FitStay(viewLevelUp->GetSet(UIAnimationEvent::Open), levelUpStay_);
  PlaySound(soundLevelUp);
  viewLevelUp->PlayAnimation(UIAnimationEvent::Open);
}

void WindowPopups::Describe(engine::Type& type) {
  type.Field("viewLevelUp", &WindowPopups::viewLevelUp);
  type.Field("textLevelUp", &WindowPopups::textLevelUp);
  type.Field("valueLevelUp", &WindowPopups::valueLevelUp);
  type.Field("soundPopup", &WindowPopups::soundPopup);
  type.Field("soundLevelUp", &WindowPopups::soundLevelUp);
}
ENGINE_TYPE(WindowPopups)

}  // namespace Morvik
