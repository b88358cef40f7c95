/*
 * Throws a copy of the weapon's projectile with each dash and hands it the weapon's record.
 * Subclasses change where it starts or what follows: the bow counts dashes for extra arrows, and
 * the axe switches its object on again.
 */
#include "projects/hero/weapons/WeaponLogicProjectile.h"

#include <cmath>

#include "core/values/Clamper.h"
#include "data/stats/Settings.h"
#include "engine/scene/Instantiate.h"
#include "projects/hero/data/weapons/ReferenceWeaponHero.h"
#include "projects/hero/weapons/ThrowingWeapon.h"
#include "projects/hero/weapons/WeaponSimpleMonoBase.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

using engine::Vector3;

namespace {

constexpr Vector3 usualOffset = {2, 0.5f, 0};

}  // namespace

WeaponLogicProjectile::WeaponLogicProjectile(engine::Transform* projectilePoint)
    : projectilePoint_(projectilePoint) {}

Vector3 WeaponLogicProjectile::Offset() {
  return projectilePoint_ ? projectilePoint_->LocalPosition() : usualOffset;
}

// If the projectile can't be loaded, there is neither a throw nor a sound.
void WeaponLogicProjectile::Launch(const Vector3& offset) {
  auto* thrown = BehaviourBase::ResourcesLoader()->Load<ThrowingWeapon>(Weapon()->projectile);
  if (!thrown) return;
  engine::Instantiate(thrown, Transform()->Position() + offset, engine::Quaternion::Identity())
      ->Initialize(Weapon());
  PlaySound();
}

Vector3 WeaponLogicBow::Offset() { return usualOffset; }

void WeaponLogicBow::OnMove() {
  Launch(Offset());
  tapBonusCounter_++;
  const float rate = Stats()->Get(SettingName::LaunchTapRate)->current;
  // With a rate of 3, dashes 3, 6 and 9 send a second arrow. A rate of 0 makes fmod give NaN,
  // which never equals 0, so none comes.
  if (std::fmod(static_cast<float>(tapBonusCounter_), rate) == 0) Launch(Offset());
}

void WeaponLogicAxe::OnMove() {
  Launch(Offset());
  behaviour_->object->SetActive(true);
}

}  // namespace Morvik
