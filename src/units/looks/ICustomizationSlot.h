#pragma once

#include <cstdint>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace Morvik {

class ICustomizationItem;
enum class CustomizeType : int32_t;

// A region of a character, which shows one of several parts.
class ICustomizationSlot : public virtual engine::Interface {
 public:
  // None while it shows nothing.
  virtual ICustomizationItem* CurrentItem() = 0;
  // The region.
  virtual CustomizeType Parameter() = 0;
  virtual std::vector<Ref<ICustomizationItem>>& Items() = 0;
  // So many further; behind the last comes the first.
  virtual void Next(int32_t direction) = 0;
  virtual void Randomize() = 0;
  // Shows the one that the player chose.
  virtual void Load() = 0;
};

}  // namespace Morvik
