#pragma once

#include <vector>

#include "ui/lists/ListItem.h"

namespace engine {
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataQuest;

// A quest with its progress and its steps. It gets the quest; without one it only refreshes.
class ItemQuestCrowd : public ListItem {
 public:
  Ref<engine::Rectangle> rewardsRoot;
  Ref<engine::TextGraphic> text;
  Ref<engine::TextGraphic> condition;  // "3/10"
  Ref<engine::Slider> progressSlider;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemQuest; }

  static void Describe(engine::Type& type);

 private:
  void UpdateInfo();

  Link<DataQuest> dataQuest_;
  std::vector<Ref<IUIItem>> grades_;
};

}  // namespace Morvik
