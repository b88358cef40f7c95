#pragma once

#include "engine/objects/Ref.h"
#include "engine/scene/Routine.h"

namespace Morvik::HERO {

class PlayerHero;

// The hero bounces by himself on whatever he lands on: he ducks, jumps, and stretches again in the air.
class HeroBounce {
 public:
  bool canJump = false;

  explicit HeroBounce(PlayerHero* hero);

  // A bounce, unless one is under way.
  void StartJumping();
  void StopJumping();
  // The jump alone, with so much more speed.
  void Jump(float forwardForce, float upForce);
  // How much he ducks, from 0 to 1.
  void Squash(float part);

 private:
  Routine StartJumpingRoutine();

  Link<PlayerHero> hero_;
  Routine jumpingRoutine_;
};

}  // namespace Morvik::HERO
