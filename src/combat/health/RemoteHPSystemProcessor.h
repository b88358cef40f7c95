#pragma once

#include <cstdint>

#include "combat/health/HPSystemProcessor.h"

namespace engine {
class Collider;
}  // namespace engine

namespace Morvik {

class Settings;

// A rule for matches with an arbiter: a hit is only reported, and the master takes the hit points.
class RemoteHPSystemProcessor : public HPSystemProcessor {
 public:
  void Process(int32_t performerId, engine::Collider* collider, Settings* parameters, int32_t team) override;

 private:
  static void CountOwnHit(float damage);
};

}  // namespace Morvik
