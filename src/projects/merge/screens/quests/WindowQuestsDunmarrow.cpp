/*
 * Fills a quest window with two tabs, one row per quest, and keeps it in step with the player's
 * quest records. Rows are made lazily: a tab's map is filled on first need and then kept, and an
 * empty map is the sign that its rows have to be made. While the window is shown it listens to the
 * quest collection, and each change runs UpdateBonuses, which adds missing achievement rows and
 * decides between the daily list and its "done" object. A click on a tab button first plays a
 * scale tween, whose callback switches the tab and makes its rows.
 */
#include "projects/merge/screens/quests/WindowQuestsDunmarrow.h"

#include <utility>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "economy/quests/DataQuests.h"
#include "economy/quests/ReferenceQuests.h"
#include "economy/resources/DataResources.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollView.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/merge/hud/PanelPlayer.h"
#include "projects/merge/screens/quests/ItemQuestDunmarrows.h"

namespace Morvik {

void WindowQuestsDunmarrow::Init() {
  Window::Init();
  // The tween handlers use their button without a check, which holds because they are attached
  // only to a button that exists.
  if (btnTabAchievments) btnTabAchievments->clicked.Add(this, &WindowQuestsDunmarrow::TweenAchievmentsButton);
  if (btnTabDailyQuests) btnTabDailyQuests->clicked.Add(this, &WindowQuestsDunmarrow::TweenDailyQuestsButton);
}

// Subscribes on showing and leaves the unsubscribing to AfterHide, so a hidden window does no work
// on quest changes.
void WindowQuestsDunmarrow::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  dataQuests_ = GetDatas<DataQuests>(ReferenceType::Quests);
  if (dataQuests_) dataQuests_->OnChangedCollection.Add(this, &WindowQuestsDunmarrow::UpdateBonuses);
  auto* resources = GetDatas<DataResources>(ReferenceType::Resources);
  if (PanelPlayer* bar = PanelPlayer::Instance(); bar && resources)
    bar->Set(resources->Reference()->FilterShops());
  // Daily rows are made here only if their tab is the open one; otherwise OnDailyQuestsActivate
  // makes them. This has to come before UpdateBonuses, which judges the daily quests by their
  // rows.
  if (dailyQuestsPlacer && dailyQuestsPlacer->object->IsActiveSelf()) CheckAndCreateDailyQuests();
  UpdateBonuses();
  if (scroller) scroller->SetPosition({0, 1});
}

void WindowQuestsDunmarrow::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message != Message::TranslateAll) return;
  for (Rows* rows : {&achieveItems_, &daylyItems_}) {
    // The exchange empties the map as it hands over the rows. CreateRows returns at once on a map
    // that isn't empty, so leaving the old entries in place would keep the rows from being made
    // again.
    for (auto [quest, row] : std::exchange(*rows, {})) row->DestroySelf();  // made anew when next shown
  }
}

void WindowQuestsDunmarrow::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  if (dataQuests_) dataQuests_->OnChangedCollection.RemoveAll(this);
}

// Covers a window that is destroyed while shown, when the subscription would otherwise outlive it.
void WindowQuestsDunmarrow::WhenDestroyed() {
  Window::WhenDestroyed();
  if (dataQuests_) dataQuests_->OnChangedCollection.RemoveAll(this);
}

void WindowQuestsDunmarrow::UpdateBonuses() {
  if (!dataQuests_) return;
  CheckAndCreateAchievements();
  // No rows means that the daily tab hasn't been filled, not that its quests are done, so both
  // objects keep their state.
  if (daylyItems_.empty()) return;
  bool isLeft = false;
  // One quest that isn't Collected is enough to keep the list. With three daily quests, two of
  // them collected, isLeft ends as true; once the third is collected it is false and dailyDone
  // takes the place of the list.
  for (auto [quest, row] : daylyItems_) isLeft = isLeft || quest->State() != QuestState::Collected;
  ExtensionMethods::SafeSetGOstate(objDailyContainer, isLeft);
  ExtensionMethods::SafeSetGOstate(dailyDone, !isLeft);
}

void WindowQuestsDunmarrow::CheckAndCreateAchievements() {
  CreateRows(achieveItems_, QuestSection::Achievements, achievmentsElementsPlacer);
}

void WindowQuestsDunmarrow::CheckAndCreateDailyQuests() {
  CreateRows(daylyItems_, QuestSection::DailyQuests, dailyQuestsElementsPlacer);
}

// Fills the map once, in the order of ItemsSorted, with the quests of one section. Later calls
// change nothing until Reaction has emptied the map, so callers may repeat them freely.
void WindowQuestsDunmarrow::CreateRows(Rows& rows, QuestSection section, engine::Transform* parent) {
  auto* quests = GetRefs<ReferenceQuests>(ReferenceType::Quests);
  if (!quests || !rows.empty()) return;
  for (IReference* reference : quests->ItemsSorted()) {
    auto* quest = As<ReferenceQuest>(reference);
    // The progress record is the key of the map and the argument of the row, so a quest without
    // one is logged and left out. This is tested before the section, so either tab reports such
    // quests of both.
    if (!quest->Progress()) {
      DebugTools::Error(this, DebugSubject::PROG, "{0} data is null! ", quest->Id());
    } else if (quest->Section() == section) {
      rows.set(quest->Progress(), ExtensionMethods::Create<ItemQuestDunmarrows>(UIItemType::ItemQuestView,
                                                                                parent, {quest->Progress()}));
    }
  }
}

void WindowQuestsDunmarrow::TweenAchievmentsButton() {
  TweenExtensions::TweenScale(btnTabAchievments->transform,
                              {this, &WindowQuestsDunmarrow::OnAchievmentsActivate});
}

void WindowQuestsDunmarrow::TweenDailyQuestsButton() {
  TweenExtensions::TweenScale(btnTabDailyQuests->transform,
                              {this, &WindowQuestsDunmarrow::OnDailyQuestsActivate});
}

void WindowQuestsDunmarrow::OnAchievmentsActivate() {
  ShowTab(false);
  CheckAndCreateAchievements();
}

// The order matters: the rows must exist before UpdateBonuses can tell whether a daily quest is
// left.
void WindowQuestsDunmarrow::OnDailyQuestsActivate() {
  ShowTab(true);
  CheckAndCreateDailyQuests();
  UpdateBonuses();
  ExtensionsBase::Reaction(StaticType::UI, Message::OthersClick, {});
}

// Each tab has one image for the open and one for the closed state, and they always get opposite
// values, as do the two content placers.
void WindowQuestsDunmarrow::ShowTab(bool isDaily) {
  ExtensionMethods::SafeSetGOstate(imgTabAchievments, !isDaily);
  ExtensionMethods::SafeSetGOstate(achievmentsPlacer, !isDaily);
  ExtensionMethods::SafeSetGOstate(imgTabAchievmentsDisabled, isDaily);
  ExtensionMethods::SafeSetGOstate(imgTabDailyQuests, isDaily);
  ExtensionMethods::SafeSetGOstate(dailyQuestsPlacer, isDaily);
  ExtensionMethods::SafeSetGOstate(imgTabDailyQuestsDisabled, !isDaily);
}

// Registers the public fields under their own names; the rows and the quest link are run-time
// state and stay out.
void WindowQuestsDunmarrow::Describe(engine::Type& type) {
  using W = WindowQuestsDunmarrow;
  type.Field("scroller", &W::scroller);
  type.Field("objDailyContainer", &W::objDailyContainer);
  type.Field("btnTabAchievments", &W::btnTabAchievments);
  type.Field("imgTabAchievments", &W::imgTabAchievments);
  type.Field("imgTabAchievmentsDisabled", &W::imgTabAchievmentsDisabled);
  type.Field("achievmentsPlacer", &W::achievmentsPlacer);
  type.Field("achievmentsElementsPlacer", &W::achievmentsElementsPlacer);
  type.Field("btnTabDailyQuests", &W::btnTabDailyQuests);
  type.Field("imgTabDailyQuests", &W::imgTabDailyQuests);
  type.Field("imgTabDailyQuestsDisabled", &W::imgTabDailyQuestsDisabled);
  type.Field("dailyQuestsPlacer", &W::dailyQuestsPlacer);
  type.Field("dailyQuestsElementsPlacer", &W::dailyQuestsElementsPlacer);
  type.Field("dailyDone", &W::dailyDone);
}
ENGINE_TYPE(WindowQuestsDunmarrow)

}  // namespace Morvik
