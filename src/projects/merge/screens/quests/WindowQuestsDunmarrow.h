/*
 * Declares a window that holds its quest rows in two maps, one per tab, keyed by the player's
 * record of the quest. The maps double as the mark of which tab has been filled, and the link to
 * the quest collection is what its updates hang on.
 */
#pragma once

#include "engine/objects/Map.h"
#include "ui/windows/Window.h"

namespace engine {
class Image;
class SceneObject;
class ScrollView;
}  // namespace engine

namespace Morvik {

class DataQuest;
class DataQuests;
class ItemQuestDunmarrows;
// Declared with its underlying type so that CreateRows can take it by value here; the type must
// match the one in the definition.
enum class QuestSection : int32_t;

// The quests, on two tabs.
class WindowQuestsDunmarrow : public Window {
 public:
  Ref<engine::ScrollView> scroller;
  Ref<engine::Transform> objDailyContainer;  // while a daily quest is left
  Ref<engine::SceneObject> dailyDone;        // while none is
  Ref<engine::Button> btnTabAchievments;
  Ref<engine::Image> imgTabAchievments, imgTabAchievmentsDisabled;
  // For each tab, the first is switched with the tab and the second is the parent of its rows.
  Ref<engine::Transform> achievmentsPlacer, achievmentsElementsPlacer;
  Ref<engine::Button> btnTabDailyQuests;
  Ref<engine::Image> imgTabDailyQuests, imgTabDailyQuestsDisabled;
  Ref<engine::Transform> dailyQuestsPlacer, dailyQuestsElementsPlacer;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void Init() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;
  void WhenDestroyed() override;

 private:
  using Rows = engine::Map<Ref<DataQuest>, Ref<ItemQuestDunmarrows>>;

  void UpdateBonuses();
  void CheckAndCreateAchievements();
  void CheckAndCreateDailyQuests();
  void CreateRows(Rows& rows, QuestSection section, engine::Transform* parent);
  void TweenAchievmentsButton();
  void TweenDailyQuestsButton();
  void OnAchievmentsActivate();
  void OnDailyQuestsActivate();
  void ShowTab(bool isDaily);

  // Set anew on each showing; null before the first.
  Link<DataQuests> dataQuests_;
  Rows daylyItems_;
  Rows achieveItems_;
};

}  // namespace Morvik
