#pragma once

#include <cstdint>

#include "combat/highlights/InteractiveReactor.h"

namespace Morvik::Samples {

// Fills up the player's grenades and turrets, and then stands open and empty for a while. A player who lacks
// none only learns what it is for.
class SupplyChest : public InteractiveReactor {
 public:
  float refillTime = 20;  // seconds

  void Use(int32_t playerId) override;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  Routine StandEmpty();

  bool isEmpty_ = false;
};

}  // namespace Morvik::Samples
