/*
 * Runs two loops that share target_. The Watch routine looks about ten times a second, chooses the
 * target and decides when to fire; EachFrame turns smoothly towards that target in between.
 * Derived classes say through Owner for whom it fights, and that owner's team decides who is an
 * opponent. Wounds go to the match in the owner's name.
 */
#include "projects/samples/arena/fighters/Gunner.h"

#include <cmath>

#include "engine/graphics/renderers/LineRenderer.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/EffectTarget.h"
#include "media/effects/IEffects.h"
#include "media/sound/ISoundSettings.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/match/MatchArena.h"

namespace Morvik::Samples {

using engine::Quaternion;
using engine::Vector3;

Fighter* Gunner::Target() const { return target_; }

bool Gunner::IsFiring() const { return tracer->IsOn(); }

Routine Gunner::Watch() {
  constexpr float glance = 0.1f;  // seconds between two looks, and for which a tracer is seen
  // Each look takes 0.1 off the wait. With an aimTime of 1.2 the shot falls at about the twelfth
  // look in a row that finds somebody. Losing everybody starts the wait again, but a change from
  // one target to another doesn't.
  for (float wait = aimTime;; wait -= glance) {
    co_await Seconds(glance);
    // Ends the tracer of the last shot, and with it IsFiring, before a new one may be drawn.
    tracer->SetEnabled(false);
    target_ = Look();
    if (!target_) {
      wait = aimTime;
    } else if (wait <= 0) {
      wait = interval;
      Fire();
    }
  }
}

Fighter* Gunner::Look() {
  MatchArena* match = MatchArena::Current();
  // Owner is asked only when there is a match in its Game phase; Turret relies on the match being
  // there.
  Fighter* owner = match && match->Phase() == GamePhase::Game ? Owner() : nullptr;
  if (!owner) return nullptr;
  // From its middle: the muzzle may reach through a wall.
  const Vector3 eye{transform->Position().x, muzzle->Position().y, transform->Position().z};
  Fighter* nearest = nullptr;
  // Starting at reach rules out whoever is farther, with no separate test.
  float least = reach;
  for (Fighter* other : match->Fighters()) {
    if (!other || other->Team() == owner->Team() || !other->IsAlive()) continue;
    const float distance = eye.DistanceTo(other->Chest());
    if (distance > least) continue;
    // Comes after the distance, so that a line is cast only for those nearer than the best so far.
    // Anything it meets in the Default layer hides the fighter.
    if (engine::Physics::CastLine(eye, other->Chest(), engine::Layers::Mask({"Default"}), false)) continue;
    least = distance;
    nearest = other;
  }
  return nearest;
}

void Gunner::EachFrame() {
  if (!target_) return;
  // Without the height it turns only about the upright axis and doesn't tilt.
  const Vector3 way = (target_->Chest() - transform->Position()).Scaled({1, 0, 1});
  if (way == Vector3::Zero()) return;
  // A share of what is left to turn: at 0.02 seconds a frame it is 0.16, so the turn slows towards
  // its end.
  const float share = 8 * engine::Client::Current().clock.Delta();
  transform->SetRotation(engine::Maths::Slerp(transform->Rotation(), Quaternion::LookRotation(way), share));
}

// Called straight after a look that found a target, with no wait between, so match, owner and
// target are all there.
void Gunner::Fire() {
  engine::Random& random = engine::Client::Current().random;
  // Chance decides the hit, not the line: at 0.6 a draw of 0.59 hits and one of 0.6 misses. A miss
  // draws the tracer 0.9 beside the chest.
  const bool hits = random.Float(0, 1) < accuracy;
  const Vector3 aside = transform->Right() * (random.Int(0, 2) ? 0.9f : -0.9f);
  tracer->points = {muzzle->Position(), target_->Chest() + (hits ? Vector3::Zero() : aside)};
  tracer->SetEnabled(true);
  Effects()->Play(0, muzzle->Position(), muzzle->Rotation());
  if (auto* sounds = object->Get<ISoundSettings>()) sounds->Play(EffectTarget::Shot, muzzle->Position());
  if (!hits) return;
  MatchArena::Current()->Wound(Owner()->ViewID(), target_->ViewID(), std::round(damage->RandomValue()),
                               ColliderType::Body);
}

void Gunner::Describe(engine::Type& type) {
  type.Field("muzzle", &Gunner::muzzle);
  type.Field("tracer", &Gunner::tracer);
  type.Field("damage", &Gunner::damage);
  type.Field("reach", &Gunner::reach);
  type.Field("aimTime", &Gunner::aimTime);
  type.Field("interval", &Gunner::interval);
  type.Field("accuracy", &Gunner::accuracy);
}
ENGINE_TYPE(Gunner)

}  // namespace Morvik::Samples
