#pragma once

#include "ui/lists/ListItem.h"

namespace Morvik {

// Base of the items in the lists of the shop, which may switch off those that are out of view.
class ItemOfShopList : public ListItem {
 public:
  // Switches it on exactly while it overlaps the rectangle vertically.
  void SetVisibleInRect(engine::Rectangle* parentRect);
};

}  // namespace Morvik
