#pragma once

#include "ui/lists/IUIItemRect.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Something that a new level brings.
class ItemLevelUpAwardDunmarrows : public ListItem, public virtual IUIItemRect {
 public:
  Ref<engine::Image> icon;
  Ref<engine::Image> backImage;
  Ref<engine::TextGraphic> amountText;  // of a resource
  Ref<engine::TextGraphic> awardNameText;
  Ref<engine::TextGraphic> specialAmountText;  // of anything else
  Ref<engine::Transform> specialAmountPlace;

  ItemLevelUpAwardDunmarrows() { SetID(-1); }

  // Takes the reward and a number.
  void Initialize(const Params& parameters) override;
  void DestroySelf() override { ListItem::DestroySelf(); }
  UIItemType ItemType() override { return UIItemType::ItemLevelUpAward; }
  engine::Rectangle* Rect() override { return As<engine::Rectangle>(transform); }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
