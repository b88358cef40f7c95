#pragma once

#include "engine/animation/Animator.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Routine.h"
#include "units/animation/strategies/IAnimatorLogic.h"

namespace Morvik {

// Base of the strategies: it writes the parameters that the sets of units share. Until its Init, and on a
// model without an animator, it ignores all requests.
class AnimatorLogic : public engine::Object, public virtual IAnimatorLogic {
 public:
  void Init(AnimatorSystemBase* animatorSystemBase, const Params& parameters) override;
  void Init(IUnitController*) override {}

  void Climb(bool, float) override {}
  void State(int32_t) override {}
  void Attack(int32_t) override {}
  void Cooldown(int32_t) override {}
  void Grenade(int32_t) override {}
  void SetWeapon(int32_t) override {}
  void SpeedMultiplier(float) override {}
  void UseMultiplier(float) override {}
  void Step(int32_t) override {}

  void Crouch(bool value) override { SetBool("Crouch", value); }
  void Reload(bool value) override { SetBool("IsReload", value); }
  void Respawn() override { SetInt("DeathType", 0); }
  void Hit() override { SetTrigger("Hit"); }
  void Aim(const engine::Vector3& point) override;
  void Move(const engine::Vector3& direction, float speed) override;
  void Dyspnea(bool on) override { SetBool("Breath", on); }
  void Death(bool onBack) override { SetInt("DeathType", onBack ? 1 : 2); }
  void Jump(int32_t) override { SetTrigger("Jump"); }
  void JumpDown(bool on) override { SetBool("JumpDown", on); }
  void UseType(int32_t value) override { SetInt("UseType", value); }
  void StunType(int32_t value) override { SetInt("StunType", value); }
  void Ability(int32_t value) override { SetInt("AbilityType", value); }
  void Injured(bool value) override { SetBool("Injured", value); }
  void Infection() override { SetTrigger("Infection"); }
  void Cough(bool value) override;

 protected:
  using Key = engine::Animator::Key;

  // The turning rate of the strategies that don't take that of their system.
  static constexpr float quickTurn = 10;

  void SetBool(Key parameter, bool value);
  void SetInt(Key parameter, int32_t value);
  void SetFloat(Key parameter, float value);
  void SetTrigger(Key parameter);

  Link<AnimatorSystemBase> animatorSystemBase_;
  Link<engine::Animator> animator_;
  Link<engine::Transform> root_;
  float angularSpeed_ = 0;

 private:
  // "InputMagnitude" follows the speed in samples, each four frames late.
  Routine SampleSpeed(float speed);

  Routine speedCoroutine_;
};

}  // namespace Morvik
