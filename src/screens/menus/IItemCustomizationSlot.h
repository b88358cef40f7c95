#pragma once

#include "ui/lists/IUIItem.h"

namespace Morvik {

// The row for one region of the hero's looks.
class IItemCustomizationSlot : public virtual IUIItem {
 public:
  // Names the part that he wears there now.
  virtual void UpdateInfo() = 0;
};

}  // namespace Morvik
