#pragma once

#include <cstdint>

#include "engine/maths/Vector3.h"
#include "engine/objects/Object.h"
#include "engine/objects/Params.h"

namespace Morvik {

class AnimatorSystemBase;
class IUnitController;

// Knows one set of animations: which parameters its controller has, and what each request does to them.
class IAnimatorLogic : public virtual engine::Interface {
 public:
  // Which of their variants plays; 0 for none.
  virtual void UseType(int32_t value) = 0;
  virtual void StunType(int32_t value) = 0;
  virtual void Ability(int32_t value) = 0;
  virtual void Injured(bool value) = 0;
  virtual void Cough(bool value) = 0;
  virtual void Hit() = 0;
  // 0 rising, 1 falling, 2 landing, -1 over.
  virtual void Jump(int32_t jumpState) = 0;
  virtual void JumpDown(bool value) = 0;
  virtual void Death(bool onBack) = 0;
  // Out of breath.
  virtual void Dyspnea(bool on) = 0;
  virtual void Respawn() = 0;
  virtual void Infection() = 0;
  virtual void Crouch(bool value) = 0;
  virtual void Reload(bool value) = 0;
  virtual void SetWeapon(int32_t weapon) = 0;
  // The stance.
  virtual void State(int32_t state) = 0;
  virtual void Attack(int32_t state) = 0;
  virtual void Cooldown(int32_t state) = 0;
  virtual void Grenade(int32_t state) = 0;
  virtual void Climb(bool enable, float direction) = 0;
  // One frame's turn towards a point in the world.
  virtual void Aim(const engine::Vector3& point) = 0;
  virtual void Step(int32_t foot) = 0;
  virtual void Move(const engine::Vector3& direction, float speed) = 0;
  // How fast walking and using play.
  virtual void SpeedMultiplier(float multiplier) = 0;
  virtual void UseMultiplier(float multiplier) = 0;
  // The parameters hold the animator, the root, the turning rate, the unit and the clip player.
  virtual void Init(AnimatorSystemBase* animatorSystemBase, const Params& parameters) = 0;
  virtual void Init(IUnitController* pController) = 0;
};

}  // namespace Morvik
