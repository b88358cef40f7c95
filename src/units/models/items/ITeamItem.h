#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace Morvik {

// The reference of an ability or an item that may be meant for one team only.
class ITeamItem : public virtual engine::Interface {
 public:
  // 0 or 1; any other number stands for both.
  virtual int64_t Team() = 0;
};

}  // namespace Morvik
