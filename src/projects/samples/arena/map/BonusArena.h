#pragma once

#include <string>

#include "combat/pickups/PickUpBonus.h"

namespace Morvik::Samples {

// A bonus that tells the player what he has taken.
class BonusArena : public PickUpBonus {
 public:
  std::string announcement;  // the key of a text

  using PickUpBonus::Interact;
  bool Interact(engine::Collider* other) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::Samples
