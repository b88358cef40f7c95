#pragma once

#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataLootBoxUniversal;

// A loot box as a milestone on the scale of a match's points.
class ItemLootRewardInfo : public ListItem {
 public:
  Ref<engine::Image> icon;
  Ref<engine::TextGraphic> score;
  Ref<engine::Rectangle> toggle;  // marks the box that was won

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemLootRewardInfo; }
  // Shows this box without its mark. Null keeps the box that it has.
  void UpdateData(DataLootBoxUniversal* box = nullptr);
  void SetToggle(bool on);
  // The points that a match has to exceed; 0 without a box.
  double Cost() const;

  static void Describe(engine::Type& type);

 private:
  Link<DataLootBoxUniversal> dataLootBox_;
};

}  // namespace Morvik
