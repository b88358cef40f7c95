#pragma once

#include "engine/maths/Vector3.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Routine.h"

namespace Morvik::HERO {

class PlayerHero;

// At the end of a stage the hero hops by himself to whom he has rescued, and is paid there.
class HeroWalk {
 public:
  explicit HeroWalk(PlayerHero* hero);

  bool IsCutscene() const { return isCutscene_; }
  void Begin(const engine::Vector3& toPosition);
  void End();

 private:
  Routine StartCatMovement(engine::Vector3 toPosition);
  // Whether he has yet to come close enough, from the left.
  bool IsAhead(const engine::Vector3& place) const;

  Link<PlayerHero> hero_;
  bool isCutscene_ = false;
  float savedJumpForce_ = 0;  // of his bounces; those on the way are small
  Routine walkRoutine_;
};

}  // namespace Morvik::HERO
