#pragma once

#include "screens/pieces/FlyingCoin.h"

namespace engine {
class Image;
}

namespace Morvik::UI {

// The coin of the walled town.
class ItemCoinCorvandel : public FlyingCoin {
 public:
  Ref<engine::Image> imageIcon;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::UI
