/*
 * Lists the tasks of the day, counts down to the next ones and turns the number of collected tasks
 * into the multiplier of the pay. UpdateUI fills the list, on showing and whenever the tasks
 * change. While the window is shown, the routine Refresh counts the collected tasks several times
 * a second, and EaseProgress and UpdateMultiplier act when that count differs from lastCompleted_.
 * AfterHide stops the routine and makes a last count. In that field, -1 means that nothing has
 * been counted yet.
 */
#include "projects/skelvane/screens/tasks/WindowQuestsSkelvane.h"

#include <algorithm>
#include <array>
#include <string>
#include <vector>

#include "core/helpers/DecimalMark.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/routines/ICoroutines.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceGetterResource.h"
#include "data/references/ReferenceType.h"
#include "economy/prices/Reports.h"
#include "economy/quests/DataQuestWithDifficulties.h"
#include "economy/quests/ITaskDispatcher.h"
#include "economy/quests/QuestState.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Device.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/ITweenAnimation.h"
#include "projects/skelvane/data/tasks/DataQuestsSkelvane.h"
#include "projects/skelvane/data/tasks/ReferenceQuestsSkelvane.h"
#include "projects/skelvane/match/MatchPay.h"
#include "projects/skelvane/screens/frame/ReusedItems.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "projects/skelvane/screens/tasks/ItemQuestSkelvane.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace Morvik {

void WindowQuestsSkelvane::WhenStarted() {
  WindowSkelvane::WhenStarted();
  UTExtensions::SafeSetPress(buttonClose, this, &WindowQuestsSkelvane::OnCloseClick);
}

void WindowQuestsSkelvane::Initialize() {
  WindowSkelvane::Initialize();
  UTExtensions::SafeSetComplete(viewPanel, this, &WindowQuestsSkelvane::OnViewEnds);
  UTExtensions::SafeSetComplete(buttonRefresh, this, &WindowQuestsSkelvane::OnRefreshClick);
  ExtensionMethods::SafeSetGOstate(buttonRefresh,
                                   engine::Client::Current().Of<engine::Device>().isDevelopmentBuild);
  // Later code asks Quests() again, but this subscription is made only here, so it is left out if
  // the data is not there yet.
  if (Quests()) Quests()->OnQuestsChanged.Add(this, &WindowQuestsSkelvane::UpdateUI);
}

void WindowQuestsSkelvane::Reaction(Message message, const Params& parameters) {
  WindowSkelvane::Reaction(message, parameters);
  if (message == Message::QuestsRefreshed || message == Message::QuestStateChanged) UpdateUI();
  // Before the first count no caption has been written, so there is nothing to translate again.
  if (message == Message::TranslateAll && lastCompleted_ != -1) UpdateCaption();
}

DataQuestsSkelvane* WindowQuestsSkelvane::Quests() {
  // An empty result is not kept for good: each call tries again until the data is found.
  if (!quests_) quests_ = GetDatas<DataQuestsSkelvane>(ReferenceType::Quests);
  return quests_;
}

void WindowQuestsSkelvane::AfterShow(const Params& parameters) {
  WindowSkelvane::AfterShow(parameters);
  // Refresh and CollectedCount use Quests() without a check, so the routine must not start without
  // it.
  if (!Quests()) return;
  if (Quests()->Quests.empty()) TaskDispatcher()->ResetDay();
  // The items have to exist before PlayViews, which goes through them.
  UpdateUI();
  PlayViews(UIAnimationEvent::Open);
  Coroutines()->StartStaticCoroutine(this, Refresh());
}

void WindowQuestsSkelvane::AfterHide(const Params& parameters) {
  WindowSkelvane::AfterHide(parameters);
  Coroutines()->StopStaticCoroutine(this);
  // A task may have been collected since the last pass.
  if (lastCompleted_ != -1) UpdateMultiplier(CollectedCount());
  PlayViews(UIAnimationEvent::Close);
}

void WindowQuestsSkelvane::PlayViews(UIAnimationEvent event) {
  UTExtensions::SafeAnimate(viewPanel, event);
  UTExtensions::SafeAnimate(viewExit, event);
  for (ItemQuestSkelvane* item : items_.All()) {
    if (item) UTExtensions::SafeAnimate(item->View(), event);
  }
}

// A hidden window catches up when it is shown.
void WindowQuestsSkelvane::UpdateUI() {
  if (!onScreen || !Quests()) return;
  // The list is copied, so a change to the day's tasks during the loop cannot invalidate it.
  const std::vector<Ref<DataQuestWithDifficulties>> tasks = Quests()->Quests;
  for (int32_t i = 0; i < std::ssize(tasks); i++) {
    // This has to be asked before Show, which may add the item. Only a new item plays Open; one
    // that is reused just receives its task.
    const bool isNew = i >= std::ssize(items_.All());
    ItemQuestSkelvane* item = items_.Show(i, itemsParent, {i, tasks[i]});
    if (item && isNew) UTExtensions::SafeAnimate(item->View(), UIAnimationEvent::Open);
  }
}

// The timer and the multiplier

Routine WindowQuestsSkelvane::Refresh() {
  while (true) {
    // The time left may drop below zero before the new day begins, and the timer then stays at
    // zero.
    const double left = std::max(Quests()->Reference()->timeQuestsRefresh->Left(), 0.0);
    ExtensionMethods::SafeSetText(
        timer, ExtensionMethods::GetDigitTimeString(left, {.periodsCount = 3, .showZeros = true}));
    // EaseProgress must come first: it compares the count with lastCompleted_, which
    // UpdateMultiplier then overwrites. In the other order the bar would never move.
    EaseProgress(CollectedCount());
    UpdateMultiplier(CollectedCount());
    co_await Seconds(0.2f);
  }
}

int32_t WindowQuestsSkelvane::CollectedCount() {
  const auto isCollected = [](DataQuestWithDifficulties* task) {
    return task && task->State() == QuestState::Collected;
  };
  return static_cast<int32_t>(std::ranges::count_if(Quests()->Quests, isCollected));
}

void WindowQuestsSkelvane::EaseProgress(int32_t collected) {
  if (!progress || collected == lastCompleted_) return;
  // The former tween would otherwise go on writing the same fill and pull against the new one.
  TweenEngine()->Kill(tween_);
  // The cast avoids a division of whole numbers. With eight tasks for the best multiplier, six
  // collected ones fill 6 / 8 = 0.75 of the bar.
  const float share = static_cast<float>(collected) / MatchPay::tasksForBestMultiplier;
  tween_ = TweenEngine()->To(
      this, [this] { return progress->FillAmount(); }, [this](float fill) { progress->SetFillAmount(fill); },
      share, 1);
  TweenEngine()->SetEase(tween_, Ease::OutSine);
}

void WindowQuestsSkelvane::UpdateMultiplier(int32_t collected) {
  // The first count passes even when it is 0, since lastCompleted_ starts at -1. That sets the
  // multiplier and the caption on the first showing.
  if (collected == lastCompleted_) return;
  // Once the window is hidden, Refresh no longer moves the bar, so it is done here, again before
  // lastCompleted_ changes.
  if (!onScreen) EaseProgress(collected);
  lastCompleted_ = collected;
  Reports::SendEvent("quests_completed", {{"amount", collected}});
  // This comes before UpdateCaption, which reads the current multiplier back from the resource.
  modificatorResource.Data()->Set(MatchPay::TaskMultiplier(CountedTasks()));
  UpdateCaption();

  if (!viewProgress) return;
  viewProgress->StopCyclicAnimations();
  constexpr std::array celebrations = {UIAnimationEvent::Custom1, UIAnimationEvent::Custom2,
                                       UIAnimationEvent::Custom3};
  // Six tasks play Custom1, seven Custom2 and eight Custom3. CountedTasks never exceeds the number
  // for the best multiplier, which keeps the index inside the array; if that number or firstStep
  // changes, the array has to change with it.
  if (CountedTasks() >= firstStep) viewProgress->PlayAnimation(celebrations[CountedTasks() - firstStep]);
}

// A ninth task sets the multiplier back.
int32_t WindowQuestsSkelvane::CountedTasks() const {
  // Eight collected tasks count as 8, but nine count as 0, so the caption names the first step
  // again and no celebration plays.
  return lastCompleted_ > MatchPay::tasksForBestMultiplier ? 0 : lastCompleted_;
}

void WindowQuestsSkelvane::UpdateCaption() {
  const auto times = [](double multiplier) { return DecimalMark::In(engine::ToText(multiplier)); };
  const std::string multiplier = times(modificatorResource.Data()->Value());
  // The next number of tasks that raises the multiplier: 0 to 5 collected tasks give 6, 6 gives 7
  // and 7 gives 8. At 8 the other text is used, which names only the current multiplier.
  const int32_t next = std::max(CountedTasks() + 1, firstStep);
  ExtensionMethods::SafeSetText(
      caption, CountedTasks() == MatchPay::tasksForBestMultiplier
                   ? engine::Text::Format(ExtensionMethods::Translate("tasks.caption.full"), multiplier)
                   : engine::Text::Format(ExtensionMethods::Translate("tasks.caption"), next,
                                          times(MatchPay::TaskMultiplier(next)), multiplier));
}

// The buttons

void WindowQuestsSkelvane::OnRefreshClick() {
  // The old items go before the reset, so the tasks of the new day get new items, which play Open.
  items_.DestroyFrom(0);
  TaskDispatcher()->ResetDay();
}

void WindowQuestsSkelvane::OnCloseClick() {
  // The window only asks for another page here and does not close itself. Presses that come after
  // it has left the screen are ignored.
  if (onScreen) ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
}

void WindowQuestsSkelvane::OnViewEnds(UTView*, UIAnimationEvent event) {
  // AfterHide plays Close as well, but onScreen is false by then, so its end does not close the
  // window a second time.
  if (event == UIAnimationEvent::Close && onScreen) Close();
}

void WindowQuestsSkelvane::Check(engine::Faults& faults) {
  auto* tasks = GetRefs<ReferenceQuestsSkelvane>(ReferenceType::Quests);
  // One task comes on top of the configured count. A count of 7 makes 8 and passes; 6 could never
  // reach the best multiplier, and 8 would allow a ninth task, which resets it.
  if (tasks && tasks->count + 1 != MatchPay::tasksForBestMultiplier)
    faults.push_back("The best multiplier needs exactly eight tasks a day, with the advert task");
}

void WindowQuestsSkelvane::Describe(engine::Type& type) {
  type.Field("viewPanel", &WindowQuestsSkelvane::viewPanel);
  type.Field("viewExit", &WindowQuestsSkelvane::viewExit);
  type.Field("viewProgress", &WindowQuestsSkelvane::viewProgress);
  type.Field("itemsParent", &WindowQuestsSkelvane::itemsParent);
  type.Field("timer", &WindowQuestsSkelvane::timer);
  type.Field("caption", &WindowQuestsSkelvane::caption);
  type.Field("progress", &WindowQuestsSkelvane::progress);
  type.Field("buttonClose", &WindowQuestsSkelvane::buttonClose);
  type.Field("buttonRefresh", &WindowQuestsSkelvane::buttonRefresh);
  type.Field("modificatorResource", &WindowQuestsSkelvane::modificatorResource);
  type.Rule<&WindowQuestsSkelvane::Check>();
}
ENGINE_TYPE(WindowQuestsSkelvane)

}  // namespace Morvik
