/*
 * Draws one task, either in a slot of the task list or as a plain banner, and handles the presses
 * that collect its reward or swap it for another. Initialize stores the task and its slot, and
 * UpdateUI redraws the item from the task's state. A swap runs through the view: OnSkip plays
 * Custom1 and sends the request, a task that arrives meanwhile waits in quest_, and OnViewEnds
 * draws it once Custom1 is over. prevState_ holds the state that was drawn last, so that marks and
 * animations react only to a change.
 */
#include "projects/skelvane/screens/tasks/ItemQuestSkelvane.h"

#include <cmath>
#include <optional>
#include <string>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/IPrice.h"
#include "economy/prices/Reports.h"
#include "economy/quests/DataQuestWithDifficulties.h"
#include "economy/quests/QuestState.h"
#include "economy/quests/ReferenceQuestGrade.h"
#include "economy/quests/ReferenceQuestWithDifficulty.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/maths/Color.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "screens/wallet/ItemSkelvane.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTAnimation.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace Morvik {

void ItemQuestSkelvane::WhenCreated() {
  ItemSkelvane::WhenCreated();
  UTExtensions::SafeSetComplete(buttonSkip, this, &ItemQuestSkelvane::OnSkip);
  UTExtensions::SafeSetComplete(buttonReward, this, &ItemQuestSkelvane::OnCollect);
  UTExtensions::SafeSetComplete(viewPanel, this, &ItemQuestSkelvane::OnViewEnds);
}

void ItemQuestSkelvane::Initialize(const Params& parameters) {
  // Both values are looked up by type, so a caller may give them in either order; the banner gives
  // the task first.
  index_ = parameters.Get<int32_t>();
  quest_ = parameters.Get<DataQuestWithDifficulties>();
  if (viewPanel) viewPanel->index = index_;
  UTAnimation* swap = viewPanel ? viewPanel->GetSet(UIAnimationEvent::Custom1) : nullptr;
  // While Custom1 runs, the old task stays on screen, since drawing the new one here would change
  // the texts in the middle of the animation. A list item whose view lacks a Custom1 set is not
  // drawn here at all, which Check reports. A banner has no swap to wait for and is drawn at once.
  if (index_ == bannerIndex || (swap && !swap->isPlaying)) UpdateUI();
}

DataQuestWithDifficulties* ItemQuestSkelvane::Quest() const { return quest_; }

std::string ItemQuestSkelvane::NameOf(DataQuestWithDifficulties* quest) {
  const std::string name = ExtensionMethods::Translate(quest->ReferenceId());
  // This flag wins if both are set. The name is then a format string that takes the amount first
  // and after it a text for "count", chosen by the amount as a whole number.
  if (quest->Reference()->hasCountTextInName)
    return engine::Text::Format(
        name, quest->Amount(),
        ExtensionMethods::GetLocatizedInclination(engine::Maths::ToInt32(quest->Amount()), "count"));
  return quest->Reference()->hasCountInName
             ? engine::Text::Format(name, ExtensionMethods::ToFormatNumberFarm(quest->Amount(), 4))
             : name;
}

void ItemQuestSkelvane::UpdateUI() {
  if (!quest_) return;
  ReferenceQuestWithDifficulty* task = quest_->Reference();
  const QuestState state = quest_->State();
  UpdateBackground();
  ExtensionMethods::SafeSetSprite(icon, task->Icon());
  UpdateMarks(state);
  ExtensionMethods::SafeSetText(text, NameOf(quest_));
  // The difficulty counts from zero: 0 gives I, 1 gives II, and any other value gives III.
  ExtensionMethods::SafeSetText(difficulty, quest_->difficulty == 0   ? "I"
                                            : quest_->difficulty == 1 ? "II"
                                                                      : "III");

  // The target is compared with the resource's own value, so the bar is worked out from what is
  // still missing. With an Amount of 10, a TargetAmount of 25 and a ResourceValue of 18, 7 are
  // missing and the fill is 1 - 7 / 10 = 0.3. An Amount of 0 cannot be divided by and gives a full
  // bar.
  const double missing = quest_->TargetAmount() - task->ResourceValue();
  ExtensionMethods::SafeSetFill(
      bar, quest_->Amount() > 0 ? static_cast<float>(1 - missing / quest_->Amount()) : 1);
  // Progress is cut, not rounded, so 4.9 of 5 reads 4/5 and the text does not reach the target too
  // early.
  ExtensionMethods::SafeSetText(value, engine::Text::Format("{0}/{1}", std::trunc(quest_->CurrentProgress()),
                                                            std::round(quest_->TargetDelta())));

  ExtensionMethods::SafeSetGOstate(buttonReward, state == QuestState::Completed);
  // This also brings back the button that OnSkip has hidden, if the new task can be replaced too.
  ExtensionMethods::SafeSetGOstate(buttonSkip, state == QuestState::Started && quest_->replaceAvailable);
  ExtensionMethods::SafeSetGOstate(completed, state == QuestState::Collected);
  ExtensionMethods::SafeSetColor(bar, state == QuestState::Started ? activeBarColor : completeColor);
  ExtensionMethods::SafeSetColor(rewardBgr, state == QuestState::Started ? activeRewardColor : completeColor);
  // Without a row or a reward for this difficulty, the icon keeps the sprite it had.
  if (ReferenceQuestDifficulty* row = task->TryGetDifficulty(quest_->difficulty); row && row->reward)
    ExtensionMethods::SafeSetSprite(rewardIcon, row->reward->GetIcon());
  // Only the background is hidden here. The icon on it is left to UpdateMarks, which keeps it
  // visible while Select plays.
  ExtensionMethods::SafeSetGOstate(rewardBgr, state != QuestState::Collected);
}

void ItemQuestSkelvane::UpdateBackground() {
  if (!bgr) return;
  if (index_ == bannerIndex) bgr->color = engine::Color::White();
  // In C++ -1 % 2 is -1, so the banner skips this line and stays opaque white. Slots 0, 2 and 4
  // become transparent, which leaves a background on every other row.
  if (index_ % 2 == 0) bgr->color.a = 0;
  // A negative x scale mirrors the background of this slot from left to right.
  if (index_ == 3) bgr->transform->SetLocalScale({-1, 1, 1});
}

void ItemQuestSkelvane::UpdateMarks(QuestState state) {
  // The new state is stored before any animation starts, because OnViewEnds reads it. An empty
  // prevState_ equals no state, so the first refresh always goes on.
  const std::optional<QuestState> before = std::exchange(prevState_, state);
  if (before == state) return;
  const bool isCollected = state == QuestState::Collected;
  ExtensionMethods::SafeSetGOstate(iconComplete, isCollected);
  // Only a collection that happens on this item is animated. If the first refresh finds the task
  // already collected, the code below gives it the final look at once.
  if (before == QuestState::Completed && isCollected) {
    UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Select);  // its end hides the reward
    return;
  }
  // The slot held a collected task and now shows one in another state, so the effect of Select has
  // to be undone.
  if (before == QuestState::Collected) UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Deselect);
  ExtensionMethods::SafeSetAlpha(icon, isCollected ? 0.2f : 1);
  ExtensionMethods::SafeSetGOstate(rewardIcon, !isCollected);
}

void ItemQuestSkelvane::OnCollect() {
  // The state is read from the task again at the press, since the button only reflects the last
  // refresh.
  if (index_ == bannerIndex || !quest_ || quest_->State() != QuestState::Completed) return;
  quest_->Collect(Payer());
  ReportReward();
  UpdateUI();
}

void ItemQuestSkelvane::ReportReward() {
  ReferenceQuestGrade* grade = quest_->CurrentGrade();
  if (!grade || grade->rewards->items.empty()) return;
  // Only the first reward of the grade is reported, and only if it is one of the two currencies.
  IPrice* reward = grade->rewards->items.front();
  const std::string resource = reward->ResourceId();
  if (resource != hardResourceId && resource != softResourceId) return;
  Reports::SendEvent(resource == hardResourceId ? "hard_currency" : "soft_currency",
                     {{"category", "quest_reward"},
                      {"item_id", grade->Id().empty() ? "defaultGrade" : grade->Id()},
                      {"value", engine::Maths::ToInt32(reward->GetAmount(Payer(), 1))},
                      {"account_level", Reports::AccountLevel()}});
}

void ItemQuestSkelvane::OnSkip() {
  // Hidden at once, so that a second press cannot ask for another swap while this one is under
  // way.
  ExtensionMethods::SafeSetGOstate(buttonSkip, false);
  // The animation has to start before the message goes out. If the answer calls Initialize
  // straight away, it finds Custom1 playing and leaves the drawing to OnViewEnds.
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Custom1);
  ExtensionsBase::Reaction(StaticType::UI, Message::QuestSkip, {quest_.Get(), index_});
}

void ItemQuestSkelvane::OnViewEnds(UTView* ended, UIAnimationEvent event) {
  // Another task may have taken the slot before Select ended. prevState_ then differs from
  // Collected, and the icon of the new reward must stay.
  if (event == UIAnimationEvent::Select && prevState_ == QuestState::Collected)
    ExtensionMethods::SafeSetGOstate(rewardIcon, false);
  if (event != UIAnimationEvent::Custom1) return;
  // The new task is drawn between the two animations, so Custom2 already plays with its contents.
  UpdateUI();
  ended->PlayAnimation(UIAnimationEvent::Custom2);
}

void ItemQuestSkelvane::Check(engine::Faults& faults) {
  if (!viewPanel || !viewPanel->GetSet(UIAnimationEvent::Custom1))
    faults.push_back("A task stays blank unless its viewPanel has a set for Custom1");
}

void ItemQuestSkelvane::Describe(engine::Type& type) {
  type.Field("viewPanel", &ItemQuestSkelvane::viewPanel);
  type.Field("icon", &ItemQuestSkelvane::icon);
  type.Field("bgr", &ItemQuestSkelvane::bgr);
  type.Field("bar", &ItemQuestSkelvane::bar);
  type.Field("rewardBgr", &ItemQuestSkelvane::rewardBgr);
  type.Field("rewardIcon", &ItemQuestSkelvane::rewardIcon);
  type.Field("iconComplete", &ItemQuestSkelvane::iconComplete);
  type.Field("completed", &ItemQuestSkelvane::completed);
  type.Field("text", &ItemQuestSkelvane::text);
  type.Field("value", &ItemQuestSkelvane::value);
  type.Field("difficulty", &ItemQuestSkelvane::difficulty);
  type.Field("buttonReward", &ItemQuestSkelvane::buttonReward);
  type.Field("buttonSkip", &ItemQuestSkelvane::buttonSkip);
  type.Field("hardResourceId", &ItemQuestSkelvane::hardResourceId);
  type.Field("softResourceId", &ItemQuestSkelvane::softResourceId);
  type.Field("activeBarColor", &ItemQuestSkelvane::activeBarColor);
  type.Field("activeRewardColor", &ItemQuestSkelvane::activeRewardColor);
  type.Field("completeColor", &ItemQuestSkelvane::completeColor);
  type.Rule<&ItemQuestSkelvane::Check>();
}
ENGINE_TYPE(ItemQuestSkelvane)

}  // namespace Morvik
