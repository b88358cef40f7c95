#pragma once

#include <cstdint>
#include <vector>

#include "engine/objects/Ref.h"
#include "projects/hero/data/weapons/WeaponHeroType.h"
#include "projects/hero/player/DeathType.h"

namespace engine {
class SceneObject;
}

namespace Morvik {

class DataWeaponHero;
class DataWeaponsHero;
class ReferenceWeaponHero;
class WeaponSimpleMonoBase;

namespace HERO {

class PlayerHero;

// The weapon in the hero's hands, and the collection of those that he can have. The collection belongs to his
// skin; whichever weapon is current there, he takes up.
class HeroWeapons {
 public:
  explicit HeroWeapons(PlayerHero* hero);

  WeaponHeroType CurrentBonus() const { return currentBonus_; }
  ReferenceWeaponHero* CurrentWeapon() const { return currentWeapon_; }
  DataWeaponsHero* DataWeapons();
  // Those of another skin, none of which he has yet; or none at all.
  void SetDataWeapons(DataWeaponsHero* weapons);
  // Back to the weapons that the tower gives.
  void ResetWeapons();

  void ApplyBonus(WeaponHeroType bonusType, bool fromStart);
  void ActivateBonus(WeaponHeroType bonusType);
  void DeactivateCurrentBonus();
  // Takes up the current one of the collection, or none.
  void ApplyCurrent();

  // He finds a weapon of one of the tiers, or any.
  void OnSetWeapon(const std::vector<int64_t>& tiers);
  // The player has chosen it.
  void OnItemClick(DataWeaponHero* weapon);
  // Shows the player which weapon he has found or chosen.
  void ShowInformer();

  // It flies out of his hands.
  void DropWeapon(DeathType type);
  // He loses the shield in place of his life.
  void DropShield();

  // What he carries hears of all that he does.
  void OnMovementActivateBonus();
  void OnJump();
  void OnBonusCollidedEnemy(engine::SceneObject* enemy);
  void OnDeath();
  void EnableVisual(bool value);

 private:
  void SetBonusVisual(WeaponHeroType type);
  void RemoveWeaponObject();
  void OnChangeWeapons();

  Link<PlayerHero> hero_;
  Link<DataWeaponsHero> dataWeapons_;
  WeaponHeroType currentBonus_ = WeaponHeroType::None;
  Ref<ReferenceWeaponHero> currentWeapon_;
  Ref<WeaponSimpleMonoBase> currentWeaponLogic_;
};

}  // namespace HERO
}  // namespace Morvik
