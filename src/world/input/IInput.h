#pragma once

#include <cstdint>

#include "core/services/IStatic.h"

namespace Morvik {

enum class Axis : int32_t;

// Sends keys, buttons and axes to its subscribers.
class IInput : public virtual IStatic {
 public:
  // Of a control on the screen. It counts until it is set again.
  virtual void SetExternalAxis(Axis axis, float value) = 0;
};

}  // namespace Morvik
