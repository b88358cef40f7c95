/*
 * Turns messages from the object's hit points into animator parameters. Init looks up the sender
 * and the animator, WhenStarted then subscribes, and from there Reaction passes each message it
 * knows to its method; Move and Aim are left to the derived class.
 */
#include "units/animation/DirectAnimatorSystem.h"

#include "combat/health/IHitPointsSystem.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"

namespace Morvik {

void DirectAnimatorSystem::Init() {
  IHitPointsSystem* hitPoints = object->Get<IHitPointsSystem>();
  hitPointsSystem_ = As<ISender>(hitPoints);
  animator_ = object->Get<engine::Animator>();
  if (!root) root = transform;
}

void DirectAnimatorSystem::WhenStarted() {
  if (!hitPointsSystem_) return engine::Log::Info(object->name + "hitPointsSystem == null!", this);
  hitPointsSystem_->AddSubscriber(this);
}

void DirectAnimatorSystem::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::Hit:
      return Hit();
    case Message::Destroy:
      return Death();
    case Message::Respawn:
      // The hit bool is cleared after a moment, but the death bool stays set until this message.
      if (animator_) animator_->SetBool(dead_, false);
      return;
    case Message::Movement:
      return Move(parameters.Get<engine::Vector3>(), parameters.Get<float>());
    case Message::Aiming:
      return Aim(parameters.Get<engine::Vector3>());
    default:
      return;
  }
}

Routine DirectAnimatorSystem::Flinch() {
  if (animator_) animator_->SetBool(hit_, true);
  co_await Seconds(0.2f);
  // Checked anew, as the link may have emptied during the 0.2 seconds.
  if (animator_) animator_->SetBool(hit_, false);
}

void DirectAnimatorSystem::Death() {
  if (!animator_) return engine::Log::Info(object->name + "animator == null!", this);
  animator_->SetBool(dead_, true);
}

void DirectAnimatorSystem::Describe(engine::Type& type) {
  type.Field("root", &DirectAnimatorSystem::root);
  type.Field("angularSpd", &DirectAnimatorSystem::angularSpd);
}
ENGINE_TYPE(DirectAnimatorSystem)

}  // namespace Morvik
