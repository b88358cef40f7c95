/*
 * Picks the logic for a weapon by the kind in its record, and passes touches of enemies on to it.
 * Init here just makes the object; WeaponLogic() in the base class calls it, keeps the result and
 * then gives it the weapon and this behaviour.
 */
#include "projects/hero/weapons/WeaponSimpleHero.h"

#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "projects/hero/data/weapons/ReferenceWeaponHero.h"
#include "projects/hero/weapons/WeaponLogicAnimation.h"
#include "projects/hero/weapons/WeaponLogicProjectile.h"
#include "projects/hero/world/Tags.h"

namespace Morvik {

// Null when the reference gives no weapon or the kind is None. A new kind needs its own case here,
// or it ends at the last return and has no logic. Throwing kinds also get projectilePoint, which
// may be null.
Ref<WeaponLogicBase> WeaponSimpleHero::Init() {
  auto* weapon = weaponRef.GetRef<ReferenceWeaponHero>();
  if (!weapon) return nullptr;
  switch (weapon->weaponType) {
    case WeaponHeroType::Shield:
      return New<WeaponLogicShield>();
    case WeaponHeroType::Bow:
      return New<WeaponLogicBow>(projectilePoint);
    case WeaponHeroType::Sword:
      return New<WeaponLogicSword>();
    case WeaponHeroType::Axe:
      return New<WeaponLogicAxe>(projectilePoint);
    case WeaponHeroType::Bomb:
      return New<WeaponLogicBomb>();
    case WeaponHeroType::Shakram:
      return New<WeaponLogicShakram>(projectilePoint);
    case WeaponHeroType::Hammer:
      return New<WeaponLogicHammer>();
    case WeaponHeroType::Knives:
      return New<WeaponLogicKnives>(projectilePoint);
    case WeaponHeroType::Mace:
      return New<WeaponLogicMace>();
    case WeaponHeroType::MagicStick:
      return New<WeaponLogicMagicStick>(projectilePoint);
    case WeaponHeroType::Spear:
      return New<WeaponLogicSpear>();
    case WeaponHeroType::ThrowingSpear:
      return New<WeaponLogicThrowingSpear>(projectilePoint);
    case WeaponHeroType::None:
      break;
  }
  return nullptr;
}

// The tag is read from the collider's own object, so a collider on a child of an enemy must carry
// the tag itself.
void WeaponSimpleHero::WhenTriggerEntered(engine::Collider* other) {
  if (other->object->tag == Tags::ENEMY_TAG) OnColliderEnter(other->object);
}

void WeaponSimpleHero::Describe(engine::Type& type) {
  type.Field("projectilePoint", &WeaponSimpleHero::projectilePoint);
}
ENGINE_TYPE(WeaponSimpleHero)

}  // namespace Morvik
