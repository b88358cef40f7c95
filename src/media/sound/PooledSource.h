#pragma once

#include <cstdint>

#include "engine/scene/Component.h"

namespace Morvik {

// What the sound service knows of a source that it has played. It stands on the source's object.
class PooledSource : public engine::Component {
 public:
  uint32_t returns = 0;  // how often it has come back to the pool
  Routine watch;         // brings it back
};

}  // namespace Morvik
