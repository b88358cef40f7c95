/*
 * Adds a body to the gunner's aim and fire: a patrol, animation and a rifle held in the hands.
 * Each frame the gunner turns first, and the guard walks only if there is no target, so the two
 * never pull at the rotation together.
 */
#include "projects/samples/arena/fighters/Guard.h"

#include "combat/weapons/ModelWeapon.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/models/IKController.h"

namespace Morvik::Samples {

// A dead guard has no owner, and so Gunner finds him no target.
Fighter* Guard::Owner() { return fighter_->IsAlive() ? fighter_.Get() : nullptr; }

void Guard::WhenStarted() {
  Gunner::WhenStarted();
  fighter_ = object->Get<Fighter>();
  animator_ = object->Get<AnimatorSystemBase>();
  origin_ = transform->Position();
  goal_ = origin_ + beat;
  if (auto* rifle = object->GetBelow<ModelWeapon>())
    object->Get<IKController>()->SetIKElements(rifle->IKElements());
}

void Guard::EachFrame() {
  if (!fighter_->IsAlive()) return;
  Gunner::EachFrame();
  // With a beat of zero both ends are equal and he stands where he is.
  const bool walks = !Target() && goal_ != origin_;
  if (walks) Walk(engine::Client::Current().clock.Delta());
  animator_->Move(engine::Vector3::Forward(), walks ? 1 : 0);
  animator_->Attack(IsFiring() ? 1 : 0, 0);
}

void Guard::Walk(float seconds) {
  using engine::Maths;
  // With x 0 and a beat of 10 he walks to 10, then the ends change places and he walks to 0. The
  // swap precedes the heading, since at the goal the difference would give no direction.
  if (Maths::Approximately(transform->Position(), goal_)) std::swap(goal_, origin_);
  const auto heading = engine::Quaternion::LookRotation(goal_ - transform->Position());
  transform->SetRotation(Maths::Slerp(transform->Rotation(), heading, 5 * seconds));
  transform->SetPosition(Maths::MoveToward(transform->Position(), goal_, speed * seconds));
}

void Guard::Describe(engine::Type& type) {
  type.Field("beat", &Guard::beat);
  type.Field("speed", &Guard::speed);
}
ENGINE_TYPE(Guard)

}  // namespace Morvik::Samples
