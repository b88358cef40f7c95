/*
 * Maps most requests of a unit straight onto one animator parameter each, and keeps no state of
 * its own.
 */
#pragma once

#include "units/animation/strategies/AnimatorLogic.h"

namespace Morvik {

// For the set of the shooter's soldiers.
class AnimatorToonSoldiers : public AnimatorLogic {
 public:
  void Climb(bool enable, float direction) override;
  void State(int32_t state) override { SetInt("State", state); }
  void Attack(int32_t state) override { SetInt("ShootState", state); }
  void Grenade(int32_t) override { SetTrigger("Grenade"); }
  // Whatever the weapon, the class is 1.
  void SetWeapon(int32_t) override { SetInt("WeaponClass", 1); }
  void Reload(bool) override { SetTrigger("Reload"); }
  // Death writes its kinds from 0 up into the same parameter, so -1 stands for none of them.
  void Respawn() override { SetFloat("Death", -1); }
  // One of five, at random.
  void Death(bool onBack) override;
  void Jump(int32_t jumpState) override { SetInt("AirState", jumpState); }
  void Aim(const engine::Vector3& point) override;
  void Move(const engine::Vector3& direction, float speed) override;
};

}  // namespace Morvik
