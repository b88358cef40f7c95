#pragma once

#include "ui/lists/IUIItem.h"

namespace engine {
class Rectangle;
}

namespace Morvik {

// An item whose place windows read or change.
class IUIItemRect : public virtual IUIItem {
 public:
  virtual engine::Rectangle* Rect() = 0;
};

}  // namespace Morvik
