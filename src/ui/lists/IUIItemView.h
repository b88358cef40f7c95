#pragma once

#include "ui/lists/IUIItem.h"

namespace RUDevuz {
class UTView;
}

namespace Morvik {

// An item that is animated by a view.
class IUIItemView : public virtual IUIItem {
 public:
  virtual RUDevuz::UTView* View() = 0;
};

}  // namespace Morvik
