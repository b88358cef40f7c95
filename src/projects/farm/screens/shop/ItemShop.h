#pragma once

#include "projects/farm/data/bonuses/IShopItemData.h"
#include "ui/lists/IUIItemRect.h"
#include "ui/lists/ListItem.h"
#include "ui/pages/Page.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataLootBoxesFarm;
class DataResource;

namespace FARM {

// The card of an offer, in the shop and for the boxes of the crops window. It is bought with a tap, as soon
// as the player can pay for it.
class ItemShop : public ListItem, public virtual IUIItemRect {
 public:
  Ref<engine::Button> button;
  Ref<engine::TextGraphic> text;
  Ref<engine::TextGraphic> price;
  Ref<engine::TextGraphic> title;
  Ref<engine::TextGraphic> textCenter1;  // a number over the picture, and its digit
  Ref<engine::TextGraphic> textCenter2;
  Ref<engine::TextGraphic> textBoxesCount;
  Ref<engine::TextGraphic> textBloxker;  // in place of the button, while another grade comes first
  Ref<engine::Image> background;
  Ref<engine::Image> frame;
  Ref<engine::Image> header;
  Ref<engine::Image> icon;
  Ref<engine::Image> cat;
  Ref<engine::Image> iconPrice;
  Ref<engine::Image> iconBoxesCount;
  Ref<engine::Image> automationIcon;
  Ref<engine::Image> shadowIcon;
  int32_t soundClick = -1;

  // Gets the offer, and the page that it stands on.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemShop; }
  engine::Rectangle* Rect() override { return rectTransform; }

  void OnClick();
  void UpdateButton();
  // By how many percent more each chestnut raises the income after the purchase.
  float ChestnutGain();
  // A golden box would hold nothing new.
  bool IsCollectionComplete();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  void InitShopItem();
  void ShowPicture(bool hasHeader);
  void ShowBonus(const std::string& key);
  void ShowAction(const std::string& key);
  void ShowTimeWarp(const std::string& key);
  void ShowPrice();
  void ShowColors(const std::string& resourceId);
  // Of the crops window: each box is opened as soon as it is paid.
  void BuyBox();
  void OpenBox(const char* boxId);
  bool HasId(const char* part);
  std::string OfferId();
  DataLootBoxesFarm* LBoxes();

  Ref<IShopItemData> data_;
  Page page_ = Page::Shop;
  Link<DataResource> watched_;
  engine::Vector2 pricePlace_;  // beside the icon of the currency
  Link<DataLootBoxesFarm> lootBoxes_;
};

}  // namespace FARM
}  // namespace Morvik
