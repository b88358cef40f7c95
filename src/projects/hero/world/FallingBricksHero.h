#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/physics/Collision.h"

namespace Morvik {

// Bricks that come loose soon after the hero has landed on them. A while later they are back, since a hero
// who goes on from a checkpoint needs them again.
class FallingBricksHero : public BehaviourBase {
 public:
  float delay = 0.7f;  // seconds
  float timeAway = 5;

  static void Describe(engine::Type& type);

 protected:
  void WhenCollisionBegan(const engine::Collision& collision) override;

 private:
  Routine Fall();

  Routine fall_;
};

}  // namespace Morvik
