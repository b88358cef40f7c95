#pragma once

#include "projects/hero/weapons/WeaponSimpleMonoBase.h"

namespace Morvik {

// A weapon whose logic follows from the kind in its record. Its trigger is its reach.
class WeaponSimpleHero : public WeaponSimpleMonoBase {
 public:
  Ref<engine::Transform> projectilePoint;  // from where it throws

  Ref<Morvik::WeaponLogicBase> Init() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenTriggerEntered(engine::Collider* other) override;
};

}  // namespace Morvik
