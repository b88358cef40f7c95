#pragma once

#include <cstdint>

#include "ui/framework/lists/ListItem.h"
#include "ui/framework/lists/UIItemType.h"

namespace Morvik {

// An empty place in the list of those who wait for a match.
class ItemWaiting : public ListItem {
 public:
  UIItemType ItemType() override { return UIItemType::ItemWaiting; }
  void Move(int32_t) {}
  int32_t ID() const { return id_; }
  void SetID(int32_t id) { id_ = id; }

 private:
  int32_t id_ = 0;
};

}  // namespace Morvik
