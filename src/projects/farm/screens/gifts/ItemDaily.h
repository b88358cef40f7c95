#pragma once

#include "projects/farm/screens/gifts/ItemGift.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// A day of the calendar. It gets its reward, and how many days are claimed.
class ItemDaily : public ItemGift {
 public:
  Ref<engine::TextGraphic> textC;  // in place of the amount of what lasts
  Ref<engine::TextGraphic> tomorrow;
  Ref<engine::Image> owned1;
  Ref<engine::Image> owned2;
  bool chain = false;  // it stands in a chain, which has no days

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemDailyBonus; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
