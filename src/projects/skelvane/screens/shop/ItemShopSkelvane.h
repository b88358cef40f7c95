#pragma once

#include <string>

#include "data/references/ReferenceGetter.h"
#include "projects/skelvane/screens/shop/ItemShopBase.h"
#include "ui/pages/Page.h"

namespace engine {
class Image;
class Rectangle;
class SceneObject;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ColorGetter;

// One of the shop's offers, which trades one currency for another or for a box.
class ItemShopSkelvane : public ItemShopBase {
 public:
  Ref<engine::Image> icon, imageBG;
  bool changingBGSprites = false;  // the background alternates from row to row, in place of the offer's own
  Ref<engine::Sprite> evenBGSprite, oddBGSprite;
  Ref<engine::TextGraphic> priceAmountText, resourceAmount, resourceNameText;
  Ref<engine::Image> priceValutaIcon;
  Ref<engine::Rectangle> priceValutaIconPlace;
  Ref<engine::SceneObject> bestsellerPlace, multirewardCaptionPlace,
      hotEffect;                 // always off for these offers
  Ref<ColorGetter> colorAction;  // of the button
  ReferenceGetter hardResource, softResource;
  // The warning when the player can't pay. It always names the hard currency.
  std::string noResourceCaptionKey = "caption_warning";
  std::string noResourceMessageKey = "label_not_resource";
  Page pageOnWarningReturn = Page::Shop;

  // Takes the DataAction and its index in the list.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemShop; }
  void UpdateItem();
  // After a change of the language.
  void Localize();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void OnClick() override;

 private:
  void ReportPurchase();
  void WarnOfMissingMoney();
};

}  // namespace Morvik
