#pragma once

#include "ui/lists/IUIItem.h"

namespace Morvik {

// One weapon in the bar of those that the player has with him in a battle.
class IItemStackElement : public virtual IUIItem {
 public:
  // Whether it is the one in his hands.
  virtual void On(bool value) = 0;
};

}  // namespace Morvik
