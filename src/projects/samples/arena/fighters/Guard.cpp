#include "projects/samples/arena/fighters/Guard.h"

#include <algorithm>
#include <cmath>

#include "combat/health/HitPointsSystem.h"
#include "combat/weapons/ModelWeapon.h"
#include "core/values/Clamper.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/lobby/ProfileArena.h"
#include "projects/samples/arena/match/MatchArena.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/models/IKController.h"

namespace Morvik::Samples {

Fighter* Guard::Owner() { return fighter_->IsAlive() ? fighter_.Get() : nullptr; }

float Guard::Reach() {
  const float since = engine::Client::Current().clock.Now() - fighter_->attackTime;
  return since < memory ? 100 : reach;
}

bool Guard::MayFire() {
  MatchArena* match = MatchArena::Current();
  return Target() != match->Player() || match->TakeTurn();
}

void Guard::WhenStarted() {
  Gunner::WhenStarted();
  fighter_ = object->Get<Fighter>();
  animator_ = object->Get<AnimatorSystemBase>();
  agent_ = object->Get<engine::NavigationAgent>();
  home_ = goal_ = transform->Position();
  if (auto* rifle = object->GetBelow<ModelWeapon>())
    object->Get<IKController>()->SetIKElements(rifle->IKElements());
  Harden();
}

// The player's weapons get better with his levels, and he shall need them.
void Guard::Harden() {
  const ProfileArena* profile = ProfileArena::Current();
  const auto levels = static_cast<float>(profile ? std::min(profile->Level(), lastLevel) - 1 : 0);
  Clamper* hitPoints = fighter_->HitPoints()->HitPoints();
  const float most = std::round(hitPoints->max * (1 + toughness * levels));
  hitPoints->Set(most, most);
  const float force = 1 + harm * levels;
  damage = New<Clamper>(damage->min * force, damage->current * force, damage->max * force);
  accuracy = std::min(accuracy + skill * levels, 0.95f);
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
  const bool seeks = match && match->IsSeeker(fighter_);
  agent_->speed = seeks ? haste : speed;
  // Who can't get any nearer soon looks again, but not in each frame.
  constexpr float pause = 1;  // seconds
  const float now = engine::Client::Current().clock.Now();
  if (!agent_->IsWalking() && now - askTime_ < pause) return;
  if (seeks) {
    // He follows, but doesn't ask for the way anew with each step of the player.
    const engine::Vector3 player = match->Player()->transform->Position();
    if (agent_->IsWalking() && goal_.DistanceTo(player) <= 2) return;
    goal_ = player;
  } else {
    if (agent_->IsWalking() || beat == engine::Vector3::Zero()) return;
    goal_ = goal_ == home_ ? home_ + beat : home_;
  }
  askTime_ = now;
  agent_->SetDestination(goal_);
}

void Guard::Describe(engine::Type& type) {
  type.Field("beat", &Guard::beat);
  type.Field("speed", &Guard::speed);
  type.Field("haste", &Guard::haste);
  type.Field("memory", &Guard::memory);
  type.Field("toughness", &Guard::toughness);
  type.Field("harm", &Guard::harm);
  type.Field("skill", &Guard::skill);
  type.Field("lastLevel", &Guard::lastLevel);
}
ENGINE_TYPE(Guard)

}  // namespace Morvik::Samples
