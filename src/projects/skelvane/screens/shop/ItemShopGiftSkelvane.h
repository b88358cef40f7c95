#pragma once

#include "projects/skelvane/screens/shop/ItemShopBase.h"

namespace engine {
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class DataAction;

// The shop's free gift: a button to take it, or the time until the next one.
class ItemShopGiftSkelvane : public ItemShopBase {
 public:
  Ref<ColorGetter> getColor, timerColor;  // of the button
  Ref<engine::TextGraphic> timeLeftText;
  Ref<engine::Rectangle> timerPlace, getLabelPlace;  // while it is locked, and while it can be taken

  // Takes the DataAction.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemShopGift; }
  void UpdateItem();
  void Hide();

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void OnClick() override;

 private:
  Routine RefreshLater();
  void ReportGift(DataAction* gift);

  Routine timerPlay_;
};

}  // namespace Morvik
