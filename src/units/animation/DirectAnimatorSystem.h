#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "engine/animation/Animator.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

// Base of the animator systems that have no strategy. They hear the hit points on their object, and write the
// animator's parameters themselves.
class DirectAnimatorSystem : public engine::Component, public Subscriber {
 public:
  Ref<engine::Transform> root;  // what turns when it aims: its own transform unless set
  float angularSpd = 2;         // the turning rate

  // Takes the animator and the hit points of its object.
  void Init();
  void Hit() { Start(Flinch()); }
  void Death();
  virtual void Move(const engine::Vector3& direction, float speed) = 0;
  virtual void Aim(const engine::Vector3& point) = 0;

  std::string Description() override { return object->name; }
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  // The names of two bools.
  DirectAnimatorSystem(engine::Animator::Key hit, engine::Animator::Key dead) : hit_(hit), dead_(dead) {}

  void WhenCreated() override { Init(); }
  void WhenStarted() override;

  Link<engine::Animator> animator_;

 private:
  Routine Flinch();

  const engine::Animator::Key hit_, dead_;
  Link<ISender> hitPointsSystem_;
};

}  // namespace Morvik
