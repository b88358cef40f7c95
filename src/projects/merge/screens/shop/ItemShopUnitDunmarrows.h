#pragma once

#include "projects/merge/screens/shop/ItemOfShopList.h"

namespace engine {
class Button;
class Image;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataResources;
class DataSlots;
class DataUnitMerge;
class IPrice;
class ItemPriceView;
class ItemRequirementViewDunmarrows;
class RequirementUnitLevel;

// What the shop does when a purchase finds no free slot.
struct ShowNoSlotCaptionDelegate {
  engine::Event<> call;
};

// A kind of unit in the shop: what it earns, what it costs, and a button that buys one in a box. Only those
// that the player has had are for sale.
class ItemShopUnitDunmarrows : public ItemOfShopList {
 public:
  Ref<engine::TextGraphic> unitName;  // hidden behind question marks until the player has had one
  Ref<engine::TextGraphic> levelText;
  Ref<engine::Image> unitIcon;
  Ref<engine::Image> backImage;
  Ref<engine::Image> btnBackImage;
  Ref<engine::Image> imageRequirement;
  Ref<engine::Transform> charactersPlacer;  // of the line with its earning
  Ref<engine::Transform> buyButtonPlacer;   // of the price, or of what is missing
  Ref<engine::Button> buttonBuy;
  // Backgrounds of the button.
  Ref<engine::Sprite> imgGoldPriceButton;
  Ref<engine::Sprite> imgGemPriceButton;
  Ref<engine::Sprite> imgADSPriceButton;
  Ref<engine::Sprite> imgUnavailableButton;

  // Takes the player's record and the ShowNoSlotCaptionDelegate.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemShopUnit; }

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void WhenDestroyed() override;

 private:
  void UpdateItem();
  void UpdateButton(bool priceCheck);
  void UpdateButtonIcon();
  void ShowPrice();
  void ShowRequirement(RequirementUnitLevel* requirement);
  void ShowEarning();
  void OnBuyClick();

  Link<DataUnitMerge> unitData_;
  Link<DataSlots> dataSlots_;
  Link<DataResources> dataResources_;
  Ref<IPrice> priceInfo_;
  Ref<IUIItem> earningView_;
  Ref<ItemPriceView> priceView_;
  Ref<ItemRequirementViewDunmarrows> requirementView_;
  ShowNoSlotCaptionDelegate onShowDelegate_;
};

}  // namespace Morvik
