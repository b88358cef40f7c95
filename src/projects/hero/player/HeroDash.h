#pragma once

#include "engine/objects/Ref.h"
#include "engine/scene/Routine.h"

namespace Morvik::HERO {

class PlayerHero;

// What a tap does to the hero: he dashes forward, and for a moment keeps his height. What stands in his way
// throws him back, which is a dash too.
class HeroDash {
 public:
  bool hasFirstMove = false;  // since the last start

  explicit HeroDash(PlayerHero* hero);

  void MoveForvard();
  void StopMovement();
  void KnockBack(bool isByBombEnemy);
  // He touches a wall that faces him. If a dash has brought him there, he hops.
  void HopAtWall();
  // After the dash that is under way he won't go on rising or falling as before it.
  void ForgetVelocity() { previousVelocityY_ = 0; }

 private:
  Routine StartMovement(bool isForvard, bool isByBombEnemy);
  Routine StartFlying();
  void UpdateScore();

  Link<PlayerHero> hero_;
  bool movingForvard_ = false;
  float previousVelocityY_ = 0;  // before the last tap
  float accumulator_ = 0;        // of the score: what is less than a point
  Routine movementRoutine_;
  Routine flyingRoutine_;
};

}  // namespace Morvik::HERO
