#pragma once

#include "core/services/IStatic.h"

namespace Morvik {

class ICursorController : public virtual IStatic {
 public:
  // Shows the cursor and frees it, or hides and locks it.
  virtual void EnableCursor(bool enable) = 0;
};

}  // namespace Morvik
