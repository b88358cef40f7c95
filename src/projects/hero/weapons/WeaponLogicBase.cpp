/*
 * Holds what the weapon logics share: the weapon's reference and its behaviour, which Init stores
 * and through which the other methods reach transform, routines, stats and sound. Init must
 * therefore run before them, as they use both without a check.
 */
#include "projects/hero/weapons/WeaponLogicBase.h"

#include "core/services/OptionalServices.h"
#include "media/sound/nodes/SoundNodeBase.h"
#include "projects/hero/data/weapons/DataWeaponHero.h"
#include "projects/hero/player/IPlayerHero.h"
#include "projects/hero/weapons/WeaponSimpleMonoBase.h"
#include "projects/hero/weapons/WeaponStats.h"

namespace Morvik {

// The grade comes from the player's data. Without a player, weapons or a record it is 0, and a
// negative grade counts as 0 too: -1 gives 0, 3 stays 3.
Settings* StatsInPlay(ReferenceWeaponHero* weapon) {
  auto* player = OptionalServices::PlayerData<IPlayerHero>();
  DataWeaponsHero* weapons = player ? player->DataWeapons() : nullptr;
  DataWeaponHero* record = weapons ? weapons->GetWeapon(weapon->Id()) : nullptr;
  return weapon->GetSettings(record ? static_cast<int32_t>(std::max<int64_t>(record->Grade, 0)) : 0);
}

void WeaponLogicBase::Init(const ReferenceGetter& weapon, WeaponSimpleMonoBase* behaviour) {
  weapon_ = weapon;
  behaviour_ = behaviour;
}

engine::Transform* WeaponLogicBase::Transform() const { return behaviour_->transform; }

void WeaponLogicBase::Run(Routine routine) { behaviour_->Start(std::move(routine)); }

ReferenceWeaponHero* WeaponLogicBase::Weapon() { return weapon_.GetRef<ReferenceWeaponHero>(); }

Settings* WeaponLogicBase::Stats() { return StatsInPlay(Weapon()); }

void WeaponLogicBase::PlaySound() {
  if (SoundNodeBase* sound = Weapon()->SoundEvent()) sound->Play({Transform()->Position()});
}

}  // namespace Morvik
