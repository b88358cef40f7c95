#pragma once

#include <cstdint>

#include "engine/objects/Object.h"
#include "engine/objects/Params.h"

namespace Morvik {

enum class UIItemType : int32_t;

// An item of a list, made by the item factory from the template that is named like its type.
class IUIItem : public virtual engine::Interface {
 public:
  // Gives it what it shows. The factory calls it after the creation, and lists call it again to refresh.
  virtual void Initialize(const Params& parameters) = 0;
  virtual void DestroySelf() = 0;
  virtual UIItemType ItemType() = 0;
};

}  // namespace Morvik
