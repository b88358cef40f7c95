#pragma once

#include "screens/rewards/ItemPrice.h"

namespace Morvik::UI::ZINTHAR {

// A price that looks different while the player hasn't the money.
class ItemPriceZinthar : public ItemPrice {
 public:
  Ref<engine::Image> plate;  // with the two sprites; none: only the amount changes its colour
  Ref<engine::Sprite> spritePayable, spriteTooDear;
  engine::Color colorPayable = engine::Color::White(), colorTooDear = engine::Color::White();

  void Initialize(const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  void ShowState();

  Ref<IPrice> price_;
  bool isPayable_ = false;
};

}  // namespace Morvik::UI::ZINTHAR
