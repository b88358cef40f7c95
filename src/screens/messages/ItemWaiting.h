#pragma once

#include <cstdint>

#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// An empty place in the list of those who wait for a match.
class ItemWaiting : public ListItem {
 public:
  UIItemType ItemType() override { return UIItemType::ItemWaiting; }
  void Move(int32_t) {}
};

}  // namespace Morvik
