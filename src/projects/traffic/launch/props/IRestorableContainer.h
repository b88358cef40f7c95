#pragma once

#include "core/services/IStatic.h"

namespace Morvik {

class IRestorable;

// All that can be put back.
class IRestorableContainer : public virtual IStatic {
 public:
  virtual void AddItem(IRestorable* item) = 0;
  virtual void RemoveItem(IRestorable* item) = 0;
  virtual void RestoreAllItems() = 0;
};

}  // namespace Morvik
