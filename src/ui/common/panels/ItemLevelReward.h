#pragma once

#include "ui/framework/lists/ListItem.h"
#include "ui/framework/lists/UIItemType.h"

namespace Morvik {

// A cell of WindowLevelReward. It shows what its template has.
class ItemLevelReward : public ListItem {
 public:
  void Init() override;
  UIItemType ItemType() override { return UIItemType::ItemLevelReward; }
};

}  // namespace Morvik
