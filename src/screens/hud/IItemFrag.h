#pragma once

#include "ui/lists/IUIItem.h"

namespace Morvik {

// The mark of one kill in the rank bar.
class IItemFrag : public virtual IUIItem {
 public:
  // Lit or dark.
  virtual void On(bool value) = 0;
};

}  // namespace Morvik
