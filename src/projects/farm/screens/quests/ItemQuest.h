#pragma once

#include <string>

#include "economy/quests/QuestState.h"
#include "engine/objects/Event.h"
#include "ui/lists/IUIItemRect.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataFarm;
class DataQuestFarm;

// One of the three places for quests: the quest with its progress, or the time until the next one.
class ItemQuest : public ListItem, public virtual IUIItemRect {
 public:
  Ref<engine::Image> bgr;
  Ref<engine::Image> icon;
  Ref<engine::TextGraphic> text;
  // The rewards.
  Ref<engine::TextGraphic> val1;
  Ref<engine::TextGraphic> val2;
  Ref<engine::Image> prize1;
  Ref<engine::Image> prize2;
  Ref<engine::Rectangle> prizeParent;
  // The progress.
  Ref<engine::TextGraphic> barValue;
  Ref<engine::Image> bar;
  Ref<engine::Rectangle> fillParent;
  Ref<engine::Button> buttonAction;
  Ref<engine::Button> btnChange;
  // Shown while the place waits.
  Ref<engine::TextGraphic> time;
  Ref<UTView> clock;
  Ref<UTView> newQuest;

  engine::Event<> OnQuestCollected;

  // Gets its place, from 0.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemQuest; }
  engine::Rectangle* Rect() override { return rectTransform; }
  void Update1s();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  DataFarm* Farm();
  DataQuestFarm* Quest();
  void Redraw(bool forced);
  void DrawProgress(DataQuestFarm* quest);
  std::string TextOf(DataQuestFarm* quest);
  void Collect();
  void ThrowAway();

  int32_t index_ = 0;
  QuestState lastState_ = QuestState::Started;
  Link<DataFarm> farm_;
};

}  // namespace Morvik
