/*
 * Decides in each frame whether the guard stands or walks, and passes that and his fire on to the
 * animator. With a target he stands; otherwise he follows the player if the match has him as its
 * Seeker, or else paces between home and home plus beat. goal_ holds the last destination asked
 * for, and both ways of walking share it.
 */
#include "projects/samples/arena/Guard.h"

#include "combat/weapons/ModelWeapon.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/samples/arena/Fighter.h"
#include "projects/samples/arena/MatchArena.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/models/IKController.h"

namespace Morvik::Samples {

Fighter* Guard::Owner() { return fighter_->IsAlive() ? fighter_.Get() : nullptr; }

// Whoever attacked him last can be reached from farther away for a while: with a memory of 5, an
// attack 3 seconds ago gives 100, one 5 seconds ago the usual reach.
float Guard::ReachTo(const Fighter& other) {
  const float since = engine::Client::Current().clock.Now() - fighter_->attackTime;
  return fighter_->attacker.Get() == &other && since < memory ? 100 : reach;
}

void Guard::WhenStarted() {
  Gunner::WhenStarted();
  fighter_ = object->Get<Fighter>();
  animator_ = object->Get<AnimatorSystemBase>();
  agent_ = object->Get<engine::NavigationAgent>();
  home_ = goal_ = transform->Position();
  if (auto* rifle = object->GetBelow<ModelWeapon>())
    object->Get<IKController>()->SetIKElements(rifle->IKElements());
}

void Guard::EachFrame() {
  if (!fighter_->IsAlive()) return agent_->Stop();
  Gunner::EachFrame();
  Target() ? agent_->Stop() : Walk();
  animator_->Move(engine::Vector3::Forward(), agent_->IsWalking() ? 1 : 0);
  animator_->Attack(IsFiring() ? 1 : 0, 0);
}

void Guard::Walk() {
  MatchArena* match = MatchArena::Current();
  const bool seeks = match && match->Seeker() == fighter_;
  agent_->speed = seeks ? haste : speed;
  if (seeks) {
    // He follows, but doesn't ask for the way anew with each step of the player.
    const engine::Vector3 player = match->Player()->transform->Position();
    if (!agent_->IsWalking() || goal_.DistanceTo(player) > 2) agent_->SetDestination(goal_ = player);
  } else if (!agent_->IsWalking() && beat != engine::Vector3::Zero()) {
    // goal_ begins at home, so the first walk leads out and the next one back. After a chase it is
    // neither end, and he goes home first.
    agent_->SetDestination(goal_ = goal_ == home_ ? home_ + beat : home_);
  }
}

void Guard::Describe(engine::Type& type) {
  type.Field("beat", &Guard::beat);
  type.Field("speed", &Guard::speed);
  type.Field("haste", &Guard::haste);
  type.Field("memory", &Guard::memory);
}
ENGINE_TYPE(Guard)

}  // namespace Morvik::Samples
