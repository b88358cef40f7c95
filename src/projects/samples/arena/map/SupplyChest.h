#pragma once

#include <cstdint>

#include "combat/highlights/InteractiveReactor.h"

namespace Morvik::Samples {

// Fills up the player's grenades and turrets, and then stands open and empty for a while. It offers itself
// only to a player who lacks some.
class SupplyChest : public InteractiveReactor {
 public:
  float refillTime = 20;  // seconds

  void Use(int32_t playerId) override;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  void Explain(const engine::Vector3& player);
  Routine StandEmpty();

  bool isEmpty_ = false;
  bool isExplained_ = false;
};

}  // namespace Morvik::Samples
