#pragma once

#include "projects/farm/screens/gifts/ItemGift.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// A step of the chain, or one of the plants to choose from. It gets the reward, how many steps are climbed,
// and optionally that it counts as owned.
class ItemChain : public ItemGift {
 public:
  Ref<engine::Image> owned;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemChain; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
