#pragma once

#include "ui/lists/ListItem.h"

namespace Morvik::UI {

// A day of the present. It shows nothing of its own.
class ItemDailyPlimsk : public ListItem {
 public:
  UIItemType ItemType() override { return UIItemType::ItemDailyBonus; }
};

}  // namespace Morvik::UI
