#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ItemPriceView;
class ReferenceBonusGrade;

// Offers one grade of an upgrade. What it asks for has the id of the grade, so only an upgrade of the same id
// can be bought with it.
class ItemBoostShopDunmarrows : public ListItem {
 public:
  Ref<engine::TextGraphic> unitName;
  Ref<engine::TextGraphic> descriptionText;
  Ref<engine::Image> unitIcon;
  Ref<engine::Button> buttonBuy;
  Ref<engine::Transform> buttonContextPlacer;  // of the price

  // Takes the grade.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemBoostShop; }

  static void Describe(engine::Type& type);

 private:
  void UpdateItem();
  void OnBuyClick();

  Ref<ReferenceBonusGrade> bonusData_;
  Ref<ItemPriceView> buttonBuyItem_;
};

}  // namespace Morvik
