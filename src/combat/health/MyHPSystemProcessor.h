#pragma once

#include <cstdint>

#include "combat/health/HPSystemProcessor.h"

namespace engine {
class Collider;
}  // namespace engine

namespace Morvik {

class Settings;

// A rule for play without a network: an enemy's hit takes a fixed damage, wherever it lands.
class MyHPSystemProcessor : public HPSystemProcessor {
 public:
  void Process(int32_t performerId, engine::Collider* collider, Settings* parameters, int32_t team) override;
};

}  // namespace Morvik
