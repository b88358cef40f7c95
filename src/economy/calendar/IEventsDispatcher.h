#pragma once

#include <cstdint>

#include "core/services/IStatic.h"

namespace Morvik {

enum class DateEvents : int32_t;

// Knows which seasonal events run on the device's date.
class IEventsDispatcher : public virtual IStatic {
 public:
  virtual bool DebugEnabled() = 0;
  virtual bool EventIsActive(DateEvents event) = 0;
};

}  // namespace Morvik
