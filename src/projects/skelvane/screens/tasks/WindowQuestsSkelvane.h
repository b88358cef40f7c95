#pragma once

#include "core/messages/Message.h"
#include "data/references/ReferenceGetterResource.h"
#include "projects/skelvane/screens/frame/ReusedItems.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataQuestsSkelvane;
class ItemQuestSkelvane;

// The tasks of the day. It also sets the multiplier of the matches' pay, which grows with the tasks that are
// collected.
class WindowQuestsSkelvane : public WindowSkelvane {
 public:
  Ref<UTView> viewPanel, viewExit, viewProgress;
  Ref<engine::Rectangle> itemsParent;
  Ref<engine::TextGraphic> timer;    // until the next day of tasks
  Ref<engine::TextGraphic> caption;  // explains the multiplier
  Ref<engine::Image> progress;
  Ref<engine::Button> buttonClose;
  Ref<engine::Button> buttonRefresh;  // begins a new day; only development builds show it
  ReferenceGetterResource modificatorResource;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void Initialize() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  DataQuestsSkelvane* Quests();
  void UpdateUI();
  void PlayViews(UIAnimationEvent event);
  Routine Refresh();
  int32_t CollectedCount();
  void EaseProgress(int32_t collected);
  void UpdateMultiplier(int32_t collected);
  int32_t CountedTasks() const;
  void UpdateCaption();
  void OnRefreshClick();
  void OnCloseClick();
  void OnViewEnds(UTView* ended, UIAnimationEvent event);
  void Check(engine::Faults& faults);

  static constexpr int32_t firstStep = 6;  // so many collected tasks raise the multiplier

  Link<DataQuestsSkelvane> quests_;
  ReusedItems<ItemQuestSkelvane> items_{UIItemType::ItemQuest};
  int32_t tween_ = -1;
  int32_t lastCompleted_ = -1;
};

}  // namespace Morvik
