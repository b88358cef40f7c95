#pragma once

#include "combat/aiming/AimingSystemBase.h"
#include "engine/objects/Ref.h"

namespace engine {
class Transform;
}

namespace Morvik {

class PController;
class WeaponBehavior;

// Follows a target while that is less than 30 degrees off its carrier's front, and tells each change:
// Targetting [target, or none].
class AimingSystemAuto : public AimingSystemBase {
 public:
  Ref<engine::Transform> target;
  Ref<PController> controller;         // names the targets; it rests while this one is dead
  Ref<WeaponBehavior> weaponBehavior;  // is told

  // Its own object is the one that turns.
  void Init(engine::Transform* carrier);
  void SetTarget(engine::Transform* held);
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  void Turn();

  Link<engine::Transform> priorTarget_;
};

}  // namespace Morvik
