#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class Font;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataPermanentBonus;
class DataResources;

// An upgrade with its next grade: what it gives now and then, and the price.
class ItemShopTycoonDunmarrows : public ListItem {
 public:
  Ref<engine::Image> unitIcon;
  Ref<engine::TextGraphic> unitPrice;
  Ref<engine::TextGraphic> unitLevel;
  Ref<engine::TextGraphic> descriptionText;
  Ref<engine::TextGraphic> amountFromText, amountToText;  // in per cent, with the arrow between them
  Ref<engine::TextGraphic> buttonBuyText;
  Ref<engine::Transform> arrowPlacer;
  Ref<engine::Transform> itemPricePlacer;
  Ref<engine::Button> buyButton;
  Ref<engine::Font> enabledFont, disabledFont;  // of the button's text; both or none

  // Takes the player's record.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemShopTycoon; }
  void UpdateItem();

  static void Describe(engine::Type& type);

 protected:
  void WhenDestroyed() override;

 private:
  void UpdateButton(bool hasNext, bool canPay);
  void OnBuyClick();

  Link<DataPermanentBonus> bonuses_;
  Link<DataResources> dataResources_;
};

}  // namespace Morvik
