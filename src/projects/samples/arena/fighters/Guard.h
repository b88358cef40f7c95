#pragma once

#include "core/messages/Subscriber.h"
#include "engine/maths/Vector3.h"
#include "projects/samples/arena/fighters/Gunner.h"

namespace engine {
class NavigationAgent;
}

namespace Morvik {
class AnimatorSystemBase;
}

namespace Morvik::Samples {

// A figure that fights back. While he sees nobody he walks his beat, there and back, or seeks the player when
// the match sends him. For a while after a wound he also fires at those who are far away. He rises where the
// player doesn't see it, and walks back to his beat.
class Guard : public Gunner, public Subscriber {
 public:
  engine::Vector3 beat;  // from where he stands to its other end
  float speed = 1.6f;    // metres a second on his beat
  float haste = 4;       // and when he seeks the player
  float memory = 5;      // seconds after a wound
  // What each level of the player after the first adds: a share of the hit points, of the damage, and of the
  // shots that hit.
  float toughness = 0.25f;
  float harm = 0.25f;
  float skill = 0.03f;
  int32_t lastLevel = 5;  // the one with the best weapon: the guards get no stronger after it

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  Fighter* Owner() override;
  float Reach() override;
  bool MayFire() override;
  void WhenStarted() override;
  void EachFrame() override;

 private:
  void Harden();
  void Walk();
  // Where he begins, or else near it, if there is such a place.
  engine::Vector3 HiddenPlace() const;

  Link<Fighter> fighter_;
  Link<AnimatorSystemBase> animator_;
  Link<engine::NavigationAgent> agent_;
  engine::Vector3 home_, goal_;
  float askTime_ = -1000;  // when he last looked for a way
};

}  // namespace Morvik::Samples
