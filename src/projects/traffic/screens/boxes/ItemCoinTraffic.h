#pragma once

#include "screens/pieces/FlyingCoin.h"

namespace Morvik::UI {

// The coin of the taxi game. Its rewards are paid before it flies.
class ItemCoinTraffic : public FlyingCoin {};

}  // namespace Morvik::UI
