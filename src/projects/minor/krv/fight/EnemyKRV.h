#pragma once

#include "engine/maths/Vector3.h"
#include "projects/minor/krv/fight/SimpleHPKRV.h"

namespace Morvik::KRV {

class ReferenceUnitKRV;

// Comes at the player's unit and strikes it. The player's shots go to its aim point, which sways between its
// head and its body and is kicked up by each shot.
class EnemyKRV : public SimpleHPKRV {
 public:
  float recoilDelay = 0.05f;     // seconds after a kick before the aim falls
  float recoilReduction = 1.5f;  // metres a second
  // Metres to its target: the range of its strikes, now, and when the fight began.
  Ref<Clamper> Distance = New<Clamper>(2.25f, 0, 0);
  Ref<Clamper> attackTime = New<Clamper>(0, 0, 3);  // seconds to its next strike
  Ref<engine::Transform> AimPoint;
  Ref<Clamper> AimSpeed = New<Clamper>(0, 1, 1);  // metres a second
  bool FirstStage = false;                        // the aim sets out for the head

  bool IsBoss() const;
  void SetUnit(ReferenceUnitKRV* kind);
  void SetAimSpeed(float value);
  // The aim begins to sway. Its model has to be there.
  void SetShootPoint();
  void Recoil(float value);
  // Engages it, from where it waited; none lets it stand.
  void SetTarget(SimpleHPKRV* target);
  void Attack();
  void Death() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void HitBegin() override;
  void HitEnd() override;

 private:
  Routine SwayAim();
  Routine LowerRecoil();
  Routine Strike();
  Routine FallAside();
  engine::Vector3 LocalPlaceOf(engine::Transform* part) const;

  Ref<SimpleHPKRV> target_;
  Ref<ReferenceUnitKRV> unit_;
  engine::Vector3 aimPointPosition_;  // without the recoil
  engine::Vector3 recoil_;
  float lastRecoilTime_ = 0;
};

}  // namespace Morvik::KRV
