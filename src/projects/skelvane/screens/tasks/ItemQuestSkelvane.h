#pragma once

#include <optional>
#include <string>

#include "economy/quests/QuestState.h"
#include "screens/wallet/ItemSkelvane.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class DataQuestWithDifficulties;

// One daily task, with its progress and the buttons that collect its reward or swap it.
class ItemQuestSkelvane : public ItemSkelvane {
 public:
  static constexpr int32_t bannerIndex = -1;  // such an item only shows its task

  Ref<UTView> viewPanel;  // plays Custom1 while the task is swapped
  Ref<engine::Image> icon, bgr, bar;
  Ref<engine::Image> rewardBgr, rewardIcon;
  Ref<engine::Image> iconComplete;  // shown once it is collected, like `completed`
  Ref<engine::TextGraphic> completed;
  Ref<engine::TextGraphic> text, value, difficulty;  // its name, its progress, and a Roman numeral
  Ref<engine::Button> buttonReward, buttonSkip;
  std::string hardResourceId = "resources.hard",
              softResourceId = "resources.soft";  // rewards that analytics hears of
  Ref<ColorGetter> activeBarColor, activeRewardColor, completeColor;

  // What the player has to do, with the target filled in.
  static std::string NameOf(DataQuestWithDifficulties* quest);

  // Takes the task and the index of its slot.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemQuest; }
  DataQuestWithDifficulties* Quest() const;
  void UpdateUI();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  void UpdateBackground();
  void UpdateMarks(QuestState state);
  void OnCollect();
  void ReportReward();
  void OnSkip();
  void OnViewEnds(UTView* ended, UIAnimationEvent event);
  void Check(engine::Faults& faults);

  int32_t index_ = 0;
  Link<DataQuestWithDifficulties> quest_;
  std::optional<QuestState> prevState_;  // none before the first refresh
};

}  // namespace Morvik
