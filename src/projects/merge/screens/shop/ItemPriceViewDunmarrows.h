#pragma once

#include "screens/rewards/ItemPriceView.h"

namespace Morvik {

// The price views of the merge game.
class ItemPriceViewDunmarrows : public ItemPriceView {};

}  // namespace Morvik
