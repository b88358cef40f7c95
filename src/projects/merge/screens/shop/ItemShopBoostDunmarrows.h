#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataTimeWarp;
class IPrice;
class ItemPriceView;

// A time warp in the shop: its price in gems, and the gold that it pays at once.
class ItemShopBoostDunmarrows : public ListItem {
 public:
  Ref<engine::TextGraphic> warpNameText;
  Ref<engine::TextGraphic> descriptionText;
  Ref<engine::Image> warpIcon;
  Ref<engine::Transform> itemGemPricePlacer;
  Ref<engine::Transform> itemRewardPricePlacer;
  Ref<engine::Button> buyButton;
  int32_t soundOnBuyClick = 12;

  // Takes the player's record.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemShopBoost; }
  void UpdateItem();

  static void Describe(engine::Type& type);

 protected:
  void WhenDestroyed() override;

 private:
  static void UpdatePriceView(IPrice* price, Ref<ItemPriceView>& view, engine::Transform* placer,
                              UIItemType kind);
  void OnBuyClick();

  Link<DataTimeWarp> warp_;
  Ref<ItemPriceView> priceViewGemItem_;
  Ref<ItemPriceView> priceViewRewardItem_;
};

}  // namespace Morvik
