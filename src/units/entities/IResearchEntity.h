#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace Morvik {

class Cost;
enum class ItemShopState : int32_t;

// An entry of a catalogue that has to be unlocked and bought.
class IResearchEntity : public virtual engine::Interface {
 public:
  virtual ItemShopState State() = 0;
  virtual Morvik::Cost* Cost() = 0;
};

}  // namespace Morvik
