#include "projects/samples/arena/fighters/Guard.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "combat/health/HitPointsSystem.h"
#include "combat/weapons/ModelWeapon.h"
#include "core/messages/Message.h"
#include "core/values/Clamper.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/lobby/ProfileArena.h"
#include "projects/samples/arena/match/MatchArena.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/models/IKController.h"

namespace Morvik::Samples {

using engine::Vector3;

namespace {

// Whether the player could see anything of somebody there, on whichever side he is looking.
bool IsSeen(const Vector3& place, const Fighter* player) {
  const Vector3 head = Vector3::Up() * 1.62f, shoulders = Vector3::Up() * 1.2f;
  const Vector3 eye = player->transform->Position() + head;
  const Vector3 aside = (place - player->transform->Position()).Cross(Vector3::Up()).Normalized() * 0.4f;
  return std::ranges::any_of(
      std::array{head, shoulders + aside, shoulders - aside}, [&](const Vector3& part) {
        return !engine::Physics::CastLine(eye, place + part, engine::Layers::Mask({"Default"}), false);
      });
}

}  // namespace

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
  fighter_->HitPoints()->AddSubscriber(this);  // after the fighter, who goes back to where he began
  Harden();
}

void Guard::Reaction(Message message, const Params&) {
  if (message == Message::Respawn) transform->SetPosition(HiddenPlace());
}

Vector3 Guard::HiddenPlace() const {
  MatchArena* match = MatchArena::Current();
  const Fighter* player = match ? match->Player() : nullptr;
  if (!player || !IsSeen(home_, player)) return home_;
  constexpr int32_t draws = 80;
  constexpr float most = 40, leastToPlayer = 8;  // metres
  engine::NavigationPath way;
  for (int32_t draw = 1; draw <= draws; draw++) {
    const Vector3 aside = engine::Client::Current().random.InsideUnitSphere().Scaled({1, 0, 1});
    const auto place = engine::Navigation::NearestPoint(home_ + aside * (most * draw / draws), 1);
    if (!place || place->DistanceTo(player->transform->Position()) < leastToPlayer) continue;
    if (IsSeen(*place, player) || !engine::Navigation::FindPath(*place, home_, way)) continue;
    if (way.status == engine::PathStatus::Complete) return *place;
  }
  return home_;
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
  animator_->Move(Vector3::Forward(), agent_->IsWalking() ? 1 : 0);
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
    const Vector3 player = match->Player()->transform->Position();
    if (agent_->IsWalking() && goal_.DistanceTo(player) <= 2) return;
    goal_ = player;
  } else {
    if (agent_->IsWalking() || beat == Vector3::Zero()) return;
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
