#pragma once

#include <cstdint>

#include "core/services/IStatic.h"

namespace Morvik {

// Ranks the player up by frags, within one level.
class IBattleRankSystem : public virtual IStatic {
 public:
  // The frags that the current rank takes; 0 after the last.
  virtual int32_t GetData() = 0;
};

}  // namespace Morvik
