/*
 * Queues the ids of completed tasks and shows them as banners, one at a time. Ids come in through
 * Enqueue, from messages about a changed state and from CheckQueue, which goes through all tasks
 * in the hub. The endless routine ShowQuests takes them out while proceed_ is true, and ShowQuest
 * clears that flag as a banner opens. OnViewEnds turns the end of Open into Close, and the end of
 * Close sets proceed_ again. map_ decides which of the two views is used.
 */
#include "projects/skelvane/screens/tasks/WindowQuestsAlertSkelvane.h"

#include <algorithm>
#include <string>

#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/routines/ICoroutines.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/levels/MapType.h"
#include "data/records/Data.h"
#include "economy/quests/DataQuest.h"
#include "economy/quests/DataQuestWithDifficulties.h"
#include "economy/quests/ITaskDispatcher.h"
#include "economy/quests/QuestState.h"
#include "economy/tutorials/ITutorial.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/data/profile/DataSceneSkelvane.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "projects/skelvane/screens/tasks/ItemQuestSkelvane.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace Morvik {

void WindowQuestsAlertSkelvane::Initialize() {
  WindowSkelvane::Initialize();
  UTExtensions::SafeSetComplete(button, this, &WindowQuestsAlertSkelvane::OnBannerClick);
  UTExtensions::SafeSetComplete(viewHangar, this, &WindowQuestsAlertSkelvane::OnViewEnds);
  UTExtensions::SafeSetComplete(viewBattle, this, &WindowQuestsAlertSkelvane::OnViewEnds);
  Coroutines()->StartStaticCoroutine(this, ShowQuests());
  UTExtensions::SafeAnimate(viewHangar, UIAnimationEvent::Close);
}

void WindowQuestsAlertSkelvane::AfterShow(const Params& parameters) {
  WindowSkelvane::AfterShow(parameters);
  CheckQueue();
}

void WindowQuestsAlertSkelvane::Reaction(Message message, const Params& parameters) {
  WindowSkelvane::Reaction(message, parameters);
  if (message == Message::LevelLoaded) OnLevelLoaded(parameters.Get<DataSceneSkelvane>());
  if (message == Message::QuestStateChanged) Enqueue(parameters.Get<DataQuest>());
}

void WindowQuestsAlertSkelvane::OnLevelLoaded(DataSceneSkelvane* scene) {
  if (!scene) return;
  // This must come before map_ changes, because View() still has to return the view of the level
  // that is left.
  UTExtensions::SafeAnimate(View(), UIAnimationEvent::Close);
  map_ = scene->Reference()->mapType;
  ExtensionMethods::SafeSetGOstate(viewHangar, map_ == MapType::Hangar);
  ExtensionMethods::SafeSetGOstate(viewBattle, map_ != MapType::Hangar);
  // Ids that are dropped here were not yet added to shown_, so CheckQueue can queue them again in
  // the hub if their tasks are still completed.
  if (map_ == MapType::Battle) queue_.clear();
  CheckQueue();
}

void WindowQuestsAlertSkelvane::CheckQueue() {
  if (map_ != MapType::Hangar) return;
  // Catches tasks whose message led to no banner, such as those completed before the tutorial was
  // over.
  for (Data* task : TaskDispatcher()->Quests()) Enqueue(As<DataQuest>(task));
}

void WindowQuestsAlertSkelvane::Enqueue(DataQuest* task) {
  if (!task || task->State() != QuestState::Completed || !Tutorial()->IsComplete()) return;
  const std::string& id = task->ReferenceId();
  // An id is in at most one of the two lists and at most once, however often its task is reported.
  if (std::ranges::count(shown_, id) == 0 && std::ranges::count(queue_, id) == 0) queue_.push_back(id);
}

Routine WindowQuestsAlertSkelvane::ShowQuests() {
  while (true) {
    // With ids a and b waiting, a is shown and proceed_ turns false, which ends this loop. Once
    // the banner has closed, the next pass, at most about half a second later, takes b.
    while (proceed_ && !queue_.empty() && object->IsActive()) {
      // The id is copied, since erasing the first element would leave a reference to it dangling.
      const std::string id = queue_.front();
      queue_.erase(queue_.begin());
      DebugTools::Log(DebugSubject::DEV1, "queue {0}", id);
      ShowQuest(As<DataQuestWithDifficulties>(TaskDispatcher()->GetQuest(id)));
    }
    // Without this wait the outer loop would never give control back.
    co_await Seconds(0.5f);
  }
}

void WindowQuestsAlertSkelvane::ShowQuest(DataQuestWithDifficulties* task) {
  if (!task) return DebugTools::Log(DebugSubject::DEV1, "SHOW null quest");
  // Noted before anything is drawn, so the task counts as announced even if the view or the item
  // is not set.
  shown_.push_back(task->ReferenceId());
  // Without a view no animation would end and set the flag again, so the queue may go on at once.
  // The flag is set before Open is played, so that it cannot overwrite what OnViewEnds sets.
  proceed_ = !View();
  if (map_ != MapType::Hangar) {
    ExtensionMethods::SafeSetSprite(battleIcon, task->Reference()->Icon());
    ExtensionMethods::SafeSetText(battleText, ItemQuestSkelvane::NameOf(task));
  } else if (questItem) {
    // The banner index makes the item draw itself at once and ignore presses on its reward button.
    questItem->Initialize({task, ItemQuestSkelvane::bannerIndex});
  }
  UTExtensions::SafeAnimate(View(), UIAnimationEvent::Open);
}

void WindowQuestsAlertSkelvane::OnBannerClick() {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Quests});
}

void WindowQuestsAlertSkelvane::OnViewEnds(UTView* ended, UIAnimationEvent event) {
  // Nothing holds the banner open between the two animations, so the length of Open also decides
  // how long it can be read.
  if (event == UIAnimationEvent::Open) ended->PlayAnimation(UIAnimationEvent::Close);
  if (event == UIAnimationEvent::Close) proceed_ = true;
}

void WindowQuestsAlertSkelvane::Describe(engine::Type& type) {
  type.Field("viewHangar", &WindowQuestsAlertSkelvane::viewHangar);
  type.Field("viewBattle", &WindowQuestsAlertSkelvane::viewBattle);
  type.Field("questItem", &WindowQuestsAlertSkelvane::questItem);
  type.Field("battleIcon", &WindowQuestsAlertSkelvane::battleIcon);
  type.Field("battleText", &WindowQuestsAlertSkelvane::battleText);
  type.Field("button", &WindowQuestsAlertSkelvane::button);
}
ENGINE_TYPE(WindowQuestsAlertSkelvane)

}  // namespace Morvik
