#pragma once

#include <cstdint>

#include "combat/health/HPSystemProcessor.h"

namespace engine {
class Collider;
}  // namespace engine

namespace Morvik {

class Settings;

// The usual rule: every hit counts, also a team mate's, and all clients are told of it.
class SimpleHPSystemProcessor : public HPSystemProcessor {
 public:
  void Process(int32_t performerId, engine::Collider* collider, Settings* parameters, int32_t team) override;
};

}  // namespace Morvik
