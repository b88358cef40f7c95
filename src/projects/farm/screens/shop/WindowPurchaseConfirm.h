#pragma once

#include "projects/farm/data/bonuses/IShopItemData.h"
#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Asks before gems are spent.
class WindowPurchaseConfirm : public Window {
 public:
  Ref<engine::Button> btnClose;
  Ref<engine::Button> btnAction;
  // What is bought.
  Ref<engine::Image> icon;
  Ref<engine::TextGraphic> title;
  Ref<engine::TextGraphic> price;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  // Gets the offer, and as the second page the one to go back to.
  void AfterShow(const Params& parameters) override;

 private:
  void Action();
  void Back();

  Ref<IShopItemData> data_;
  Page backTo_ = Page::Shop;
};

}  // namespace Morvik
