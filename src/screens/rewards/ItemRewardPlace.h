#pragma once

#include <cstdint>

#include "engine/maths/Color.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ReferenceRewardPlace;

// What a place in a top, or a range of places, earns.
class ItemRewardPlace : public ListItem {
 public:
  Ref<engine::TextGraphic> place;
  Ref<engine::Image> rewardIcon;  // stays as authored
  Ref<engine::TextGraphic> reward;
  engine::Color defaultColor = engine::Color::White();  // of the place

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemRewardPlace; }

  // Without a row the item is destroyed.
  void UpdateData(ReferenceRewardPlace* row);

  static void Describe(engine::Type& type);

 private:
  Ref<ReferenceRewardPlace> referenceReward_;
};

}  // namespace Morvik
