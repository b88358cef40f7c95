#pragma once

#include "combat/weapons/firing/WeaponLogic.h"
#include "engine/maths/Ray.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Routine.h"

namespace engine {
class Transform;
}

namespace Morvik {

// Shows a preview where it points while it is readied, and puts a turret there.
class SpawnerWeapon : public WeaponLogic {
 public:
  // Not before its preview has been placed.
  bool CanPerform() const override;
  void Prepare() override;
  void CancelPrepare() override;
  void Perform() override;
  void Retire() override;

 private:
  Routine Targetting();
  void PlaceHologram(const engine::Ray& ray);

  Link<engine::Transform> turretHologram_;
  Link<engine::Transform> turretWeapon_;  // the last one
};

}  // namespace Morvik
