#pragma once

#include "core/services/IStatic.h"

namespace Morvik {

// Decides when hints are shown. It is driven by messages.
class IHintDispatcher : public virtual IStatic {
 public:
  virtual bool DebugEnabled() = 0;
};

}  // namespace Morvik
