#pragma once

#include <cstdint>

#include "combat/highlights/InteractiveReactor.h"

namespace Morvik::Samples {

// Fills up the player's grenades and turrets, and then stands open and empty for a while.
class SupplyChest : public InteractiveReactor {
 public:
  float refillTime = 20;  // seconds

  void Use(int32_t playerId) override;

  static void Describe(engine::Type& type);

 private:
  Routine StandEmpty();
};

}  // namespace Morvik::Samples
