#pragma once

#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// A cell of WindowLevelReward. It shows what its template has.
class ItemLevelReward : public ListItem {
 public:
  void Init() override;
  UIItemType ItemType() override { return UIItemType::ItemLevelReward; }
};

}  // namespace Morvik
