#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Object.h"

namespace Morvik {

enum class ObjectState : int32_t;

// Shows the state of a widget.
class IStateSwitcher : public virtual engine::Interface {
 public:
  virtual std::string ID() = 0;
  virtual void ResetState() = 0;
  virtual void SetState(ObjectState state) = 0;
};

}  // namespace Morvik
