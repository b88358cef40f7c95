#pragma once

#include "engine/maths/Vector3.h"
#include "projects/hero/weapons/WeaponLogicBase.h"

namespace Morvik {

// Throws something with each dash.
class WeaponLogicProjectile : public WeaponLogicBase {
 public:
  // Where it leaves the hero's hand; may be none.
  explicit WeaponLogicProjectile(engine::Transform* projectilePoint);

  void OnMove() override { Launch(Offset()); }
  virtual engine::Vector3 Offset();
  // From there, counted from the weapon.
  void Launch(const engine::Vector3& offset);

 private:
  Ref<engine::Transform> projectilePoint_;
};

// A second arrow comes with each so many dashes.
class WeaponLogicBow : public WeaponLogicProjectile {
 public:
  using WeaponLogicProjectile::WeaponLogicProjectile;
  void OnMove() override;
  engine::Vector3 Offset() override;

 private:
  int32_t tapBonusCounter_ = 0;
};

// It comes back to the hand at once.
class WeaponLogicAxe : public WeaponLogicProjectile {
 public:
  using WeaponLogicProjectile::WeaponLogicProjectile;
  void OnMove() override;
};
class WeaponLogicShakram : public WeaponLogicAxe {
 public:
  using WeaponLogicAxe::WeaponLogicAxe;
};

class WeaponLogicKnives : public WeaponLogicProjectile {
 public:
  using WeaponLogicProjectile::WeaponLogicProjectile;
};
class WeaponLogicMagicStick : public WeaponLogicProjectile {
 public:
  using WeaponLogicProjectile::WeaponLogicProjectile;
};
class WeaponLogicThrowingSpear : public WeaponLogicProjectile {
 public:
  using WeaponLogicProjectile::WeaponLogicProjectile;
};

}  // namespace Morvik
