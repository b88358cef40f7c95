/*
 * Presents a rank: its level, rewards, chest and ship, and a progress bar over a run of ranks that
 * give gems. AfterShow passes the rank to UpdateInfo, which listens to its updates, fills the
 * window and starts the animations; later updates redraw only the progress. The runs are cut from
 * the rank data on first use and kept in rewardIntervals_. AfterHide detaches from the rank and
 * then announces LevelUpReward to the UI.
 */
#include "projects/merge/screens/gains/WindowLevelUpDunmarrow.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "economy/ranks/ReferenceRanks.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "media/tweens/ITweenAnimation.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "projects/merge/data/units/ReferenceSettingsLevelHelper.h"
#include "projects/merge/screens/gains/ItemLevelUpAwardDunmarrows.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

// Two steps of one level count as passed once that is reached.
float ShareOf(IRank* begin, IRank* current, IRank* end) {
  // From level 3 to 7, level 5 gives 2 / 4 = 0.5; level 2 is clamped to 0 and level 9 to 1.
  const auto passed = static_cast<float>(current->Level() - begin->Level());
  const auto length = static_cast<float>(end->Level() - begin->Level());
  if (length <= 0) return passed >= 0 ? 1 : 0;
  return std::clamp(passed / length, 0.0f, 1.0f);
}

}  // namespace

void WindowLevelUpDunmarrow::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  UpdateInfo(parameters.Get<IRank>());
}

void WindowLevelUpDunmarrow::UpdateInfo(IRank* newRank) {
  constexpr int64_t lastWithoutPast = 2;
  // The old rank is released first, so it can no longer redraw the window and showing the same
  // rank twice does not leave two handlers.
  if (rank_) rank_->OnUpdate().Remove(this, &WindowLevelUpDunmarrow::OnUpdateRank);
  rank_ = newRank;
  // AfterHide passes null to detach only; the contents stay as they are.
  if (!rank_) return;
  rank_->OnUpdate().Add(this, &WindowLevelUpDunmarrow::OnUpdateRank);
  const int64_t level = rank_->Level();
  ExtensionMethods::SafeSetText(txtUserLevel, engine::ToText(level));
  // The previous chest first appears at level 3.
  ExtensionMethods::SafeSetGOstate(chestPrev, level > lastWithoutPast);
  ExtensionMethods::SafeSetText(txtUserLevelChest, engine::ToText(level + 1));
  UpdateProgressImage(rank_);
  UpdateRewards();
  Animate();
  // The ship takes the "track" sprite of the unit whose ID the helper gives as the maximum;
  // without data for that unit the image is unchanged.
  const Ref<ReferenceSettingsLevelHelper> helper = New<ReferenceSettingsLevelHelper>();
  if (auto* unit = GetData<DataUnitMerge>(ReferenceType::Units, helper->MaxUnitId()))
    ExtensionMethods::SafeSetSprite(shipImage, unit->Reference()->GetSprite({"track"}));
}

void WindowLevelUpDunmarrow::UpdateRewards() {
  if (!rank_->Rewards()) return;
  ListItem::DestroyAll(rewardItems_);
  double gold = 0, gems = 0;
  for (ReferenceRewardUniversal* reward : rank_->Rewards()->items) {
    const ReferenceType type = reward->ResourceType();
    if (type == ReferenceType::Resources) {
      const double amount = reward->GetAmount(Payer(), 1);
      // Amounts of one kind add up, so two rewards of 5 gems count as 10. The totals choose the
      // chest's picture and fill the text below.
      if (engine::Text::Contains(reward->ResourceId(), "gems")) gems += amount;
      if (engine::Text::Contains(reward->ResourceId(), "gold")) gold += amount;
    } else if (type == ReferenceType::Slots || type == ReferenceType::Spawns) {
      // The place is read before the item is added, so the items grow one after another, with
      // delays of 0.6, 0.8, 1.0 and so on.
      const auto place = static_cast<float>(rewardItems_.size());
      auto* item = ExtensionMethods::Create<ItemLevelUpAwardDunmarrows>(UIItemType::ItemLevelUpAward,
                                                                        cntAwardItems, {reward});
      rewardItems_.emplace_back(item);
      if (item) Grow(item->Rect(), 0.6f + 0.2f * place);
    }
  }
  // The gold box is also the fallback when there is neither gold nor gems.
  ExtensionMethods::SafeSetSprite(chestCurImage,
                                  std::string("UI/Icons/Rewards/") + (gold > 0 && gems > 0 ? "box_gg"
                                                                      : gems > 0           ? "box_gems"
                                                                                           : "box_gold"));
  // Whichever text is chosen, its format receives gold as {0} and gems as {1}.
  const char* content = gold <= 0 ? "level_got" : gems > 0 ? "level_got_gems" : "level_got_gold";
  ExtensionMethods::SafeSetText(gotText, engine::Text::Format(ExtensionMethods::Translate(content),
                                                              ExtensionMethods::ToFormatNumber(gold),
                                                              ExtensionMethods::ToFormatNumber(gems)));
  Grow(gotText ? gotText->transform : nullptr, 0.4f);
  Grow(buttonExit ? buttonExit->transform : nullptr, 1);
}

void WindowLevelUpDunmarrow::Grow(engine::Transform* grown, float delay) {
  ITweenAnimation* tweens = TweenEngine();
  // This test comes before the scale is set to zero: without a tween engine nothing would enlarge
  // the object again, and it would stay invisible.
  if (!grown || !tweens) return;
  grown->SetLocalScale({});
  const int32_t tween = tweens->AnimScale(grown, engine::Vector3::One(), 0.2f);
  // This easing overshoots the full size a little and then settles back.
  tweens->SetEase(tween, Ease::OutBack);
  tweens->SetDelay(tween, delay);
}

void WindowLevelUpDunmarrow::Animate() {
  // The events are the outer loop, so all three waves receive Open before any of them receives a
  // custom event.
  for (UIAnimationEvent event :
       {UIAnimationEvent::Open, UIAnimationEvent::Custom1, UIAnimationEvent::Custom2}) {
    for (UTView* view : {wavesBigView.Get(), wavesMediumView.Get(), wavesSmallView.Get()})
      UTExtensions::SafeAnimate(view, event);
  }
  for (UTView* view : {chestPrev.Get(), chestNext.Get(), chestCur.Get(), ship.Get()})
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  UTExtensions::SafeAnimate(ship, UIAnimationEvent::Custom1);
}

// The way to the gems

// Cuts the ranks that give gems into runs of three; the last one of a run begins the next.
void WindowLevelUpDunmarrow::ExcludeRewardIntervals() {
  auto* ranks = GetRefs<ReferenceRanks>(ReferenceType::Ranks);
  // Runs that exist are not built again. If the rank data is not there yet, the list stays empty
  // and the next call tries again.
  if (!ranks || !rewardIntervals_.empty()) return;
  // Sorting works on a copy, so the order in the shared rank data does not change.
  std::vector<Ref<ReferenceRank>> sorted = ranks->items;
  std::ranges::stable_sort(sorted, {}, [](const Ref<ReferenceRank>& rank) { return rank->level; });
  Ref<RewardsInterval> open = New<RewardsInterval>();
  for (ReferenceRank* rank : sorted) {
    // Level 1 opens the first run even if it gives no gems, so progress has a beginning.
    if (rank->level == 1) open->FillRank(rank);
    if (!rank->rewards) continue;
    // A rank is offered once for each of its gem rewards, so one level can be offered more than
    // once; ShareOf handles the zero length that this can produce.
    for (ReferenceRewardUniversal* reward : rank->rewards->items) {
      if (reward->ResourceType() != ReferenceType::Resources || reward->ResourceId() != "resources.gems")
        continue;
      // When FillRank returns false, the run is stored and the same rank is offered to a new one.
      if (open->FillRank(rank)) continue;
      rewardIntervals_.push_back(open);
      open = New<RewardsInterval>();
      open->FillRank(rank);
    }
  }
  // The last run may have fewer than three steps; it is kept as long as it has a start.
  if (open->startRank) rewardIntervals_.push_back(open);
}

RewardsInterval* WindowLevelUpDunmarrow::GetCurrentInterval(IRank* current) {
  ExcludeRewardIntervals();
  // The end of a run is its last step that is set, or its start if there is none. Both ends are
  // inclusive, and the first match is returned, so a level that lies in two runs gets the earlier.
  for (RewardsInterval* interval : rewardIntervals_) {
    IRank* end = interval->startRank;
    for (IRank* step :
         {interval->firstStepRank.Get(), interval->secondStepRank.Get(), interval->thirdStepRank.Get()}) {
      if (step) end = step;
    }
    if (interval->startRank->Level() <= current->Level() && current->Level() <= end->Level()) return interval;
  }
  // A level outside all runs, such as one above the last, gets the last run; the result is null
  // only when there are no runs.
  return rewardIntervals_.empty() ? nullptr : rewardIntervals_.back().Get();
}

float WindowLevelUpDunmarrow::GetFillAmount(RewardsInterval* interval, IRank* current) {
  if (!interval) return 0;
  // Each step has an equal part of the bar, however many levels it spans. With a start at 1, steps
  // at 3, 7 and 10 and the player at level 5, the shares are 1, 0.5 and 0, which gives 1.5 / 3 =
  // 0.5.
  float sum = 0, steps = 0;
  IRank* begin = interval->startRank;
  for (IRank* step :
       {interval->firstStepRank.Get(), interval->secondStepRank.Get(), interval->thirdStepRank.Get()}) {
    // Steps are filled in order, so the first gap ends the run. Dividing by the steps counted lets
    // a shorter run still reach 1.
    if (!step) break;
    sum += ShareOf(begin, current, step);
    steps++;
    begin = step;
  }
  // A run without steps has nothing left to reach and counts as full.
  return steps > 0 ? sum / steps : 1;
}

void WindowLevelUpDunmarrow::UpdateProgressImage(IRank* current) {
  // Without the slider the level labels are not updated either.
  RewardsInterval* interval = experienceProgress && current ? GetCurrentInterval(current) : nullptr;
  if (!interval) return;
  if (interval->startRank) {
    ExtensionMethods::SafeSetText(txtStartLevel, ExtensionMethods::Translate("c_lv") + " " +
                                                     engine::ToText(interval->startRank->Level()));
  }
  ShowStep(interval->firstStepRank, current, txtFirstStepLevel, objGotText1);
  ShowStep(interval->secondStepRank, current, txtSecondStepLevel, objGotText2);
  ShowStep(interval->thirdStepRank, current, txtThirdStepLevel, objGotText3);
  experienceProgress->SetValue(GetFillAmount(interval, current));
}

void WindowLevelUpDunmarrow::ShowStep(IRank* step, IRank* current, engine::TextGraphic* text,
                                      engine::Transform* mark) {
  if (!text) return;
  // The parent is switched, not just the text, so whatever else sits under it disappears with a
  // missing step.
  text->transform->Parent()->object->SetActive(step != nullptr);
  if (!step) return;
  text->SetText(ExtensionMethods::Translate("c_lv") + " " + engine::ToText(step->Level()));
  // Reaching the exact level of the step is enough for the mark.
  ExtensionMethods::SafeSetGOstate(mark, current->Level() >= step->Level());
}

// Its end

void WindowLevelUpDunmarrow::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  if (!rank_) return;  // all windows hide when the game starts
  // This also clears rank_, so another hide returns above and does not announce the reward a
  // second time.
  UpdateInfo(nullptr);
  for (UTView* view : {wavesBigView.Get(), wavesMediumView.Get(), wavesSmallView.Get(), ship.Get()})
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Close);
  ExtensionsBase::Reaction(StaticType::UI, Message::LevelUpReward, {});
}

void WindowLevelUpDunmarrow::WhenDestroyed() {
  Window::WhenDestroyed();
  // A window destroyed while still shown holds its rank, which must not call back into it
  // afterwards.
  if (rank_) rank_->OnUpdate().RemoveAll(this);
}

void WindowLevelUpDunmarrow::Describe(engine::Type& type) {
  type.Field("buttonExit", &WindowLevelUpDunmarrow::buttonExit);
  type.Field("txtUserLevel", &WindowLevelUpDunmarrow::txtUserLevel);
  type.Field("txtUserLevelChest", &WindowLevelUpDunmarrow::txtUserLevelChest);
  type.Field("cntAwardItems", &WindowLevelUpDunmarrow::cntAwardItems);
  type.Field("wavesBigView", &WindowLevelUpDunmarrow::wavesBigView);
  type.Field("wavesMediumView", &WindowLevelUpDunmarrow::wavesMediumView);
  type.Field("wavesSmallView", &WindowLevelUpDunmarrow::wavesSmallView);
  type.Field("chestPrev", &WindowLevelUpDunmarrow::chestPrev);
  type.Field("chestNext", &WindowLevelUpDunmarrow::chestNext);
  type.Field("chestCur", &WindowLevelUpDunmarrow::chestCur);
  type.Field("ship", &WindowLevelUpDunmarrow::ship);
  type.Field("chestCurImage", &WindowLevelUpDunmarrow::chestCurImage);
  type.Field("shipImage", &WindowLevelUpDunmarrow::shipImage);
  type.Field("gotText", &WindowLevelUpDunmarrow::gotText);
  type.Field("experienceProgress", &WindowLevelUpDunmarrow::experienceProgress);
  type.Field("txtStartLevel", &WindowLevelUpDunmarrow::txtStartLevel);
  type.Field("txtFirstStepLevel", &WindowLevelUpDunmarrow::txtFirstStepLevel);
  type.Field("txtSecondStepLevel", &WindowLevelUpDunmarrow::txtSecondStepLevel);
  type.Field("txtThirdStepLevel", &WindowLevelUpDunmarrow::txtThirdStepLevel);
  type.Field("objGotText1", &WindowLevelUpDunmarrow::objGotText1);
  type.Field("objGotText2", &WindowLevelUpDunmarrow::objGotText2);
  type.Field("objGotText3", &WindowLevelUpDunmarrow::objGotText3);
}
ENGINE_TYPE(WindowLevelUpDunmarrow)

}  // namespace Morvik
