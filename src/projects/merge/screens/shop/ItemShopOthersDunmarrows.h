#pragma once

#include "projects/merge/screens/shop/ItemOfShopList.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataPermanentBonus;
class DataResources;
class ItemPriceView;
class ReferenceBonusGrade;

// What the shop does when a grade is too dear.
struct OpenExchangeWindowFromShop {
  engine::Event<> call;
};

// One grade of an upgrade in the shop: owned, the next to buy, or still locked.
class ItemShopOthersDunmarrows : public ItemOfShopList {
 public:
  Ref<engine::TextGraphic> unitName;
  Ref<engine::TextGraphic> unitLevel;
  Ref<engine::TextGraphic> descriptionText;
  Ref<engine::TextGraphic> ownedText;
  Ref<engine::Image> unitIcon;
  Ref<engine::Button> buttonBuy;
  Ref<engine::Transform> buttonContextPlacer;  // of the price
  Ref<engine::Transform> imageLock;
  Ref<engine::Transform> imageOwned;

  // Takes the grade, the player's record of its bonus and the OpenExchangeWindowFromShop.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemShopOthers; }

  static void Describe(engine::Type& type);

 protected:
  void WhenDestroyed() override;

 private:
  void UpdateItem();
  void ShowPrice();
  void OnBuyClick();

  Ref<ReferenceBonusGrade> referenceGrade_;
  Link<DataPermanentBonus> bonusData_;
  Link<DataResources> dataResources_;
  Ref<ItemPriceView> buttonBuyItem_;
  OpenExchangeWindowFromShop openExchangeWindow_;
};

}  // namespace Morvik
