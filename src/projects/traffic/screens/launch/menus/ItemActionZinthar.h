#pragma once

#include "screens/wallet/ItemActionInfo.h"

namespace Morvik {
class ItemPrice;
}

namespace Morvik::UI::ZINTHAR {

// An offer of the store, which says what it adds and whether the player has the money.
class ItemActionZinthar : public ItemActionInfo {
 public:
  Ref<ItemPrice> price;

  void Initialize(const Params& parameters) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::UI::ZINTHAR
