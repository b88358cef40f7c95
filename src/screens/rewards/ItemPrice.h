#pragma once

#include <cstdint>

#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Button;
class Image;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IPrice;

// A cell with a price or a reward, whose amount can count up to a multiple. Of a hidden price it shows no
// texts.
class ItemPrice : public ListItem {
 public:
  Ref<engine::Image> icon;
  Ref<engine::Image> imageBG;  // takes the "bg" variant of the icon
  Ref<engine::Sprite> hiddenSprite;
  Ref<engine::Button> button;  // sends ItemClick with the price
  bool enableButton = false;
  Ref<engine::TextGraphic> textLeftText;
  Ref<engine::TextGraphic> textRightText;
  Ref<engine::TextGraphic> amount;
  Ref<engine::TextGraphic> amountx2;
  bool hideZeroAmount = false;  // nothing below 1, and large amounts shortened
  int32_t digitsCount = 5;      // to so many digits

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemPriceView; }

  void UpdateItem(IPrice* price);
  // The amount counts up to so many times its value.
  void SetExtraReward(float coef);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine CountUp(float coef);
  void ShowAmount(double value);

  Ref<IPrice> price_;
  Routine getExtraRewardPlay_;
};

}  // namespace Morvik
