/*
 * Tells the result window which of three weapon names fits what the player holds, and kills his
 * unit on request. The held weapon's data gives a name but no class here, so the class comes from
 * the lobby's loadout. On destruction it gives up the service only if it still holds it.
 */
#include "projects/samples/arena/player/PlayerDataArena.h"

#include "combat/crashing/IPlayerData.h"
#include "combat/weapons/IWeaponBehaviour.h"
#include "combat/weapons/IWeaponData.h"
#include "combat/weapons/IWeaponEntity.h"
#include "combat/weapons/IWeaponSwitcher.h"
#include "combat/weapons/WeaponClass.h"
#include "combat/weapons/WeaponName.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/samples/arena/lobby/ProfileArena.h"
#include "units/controllers/UnitControllerBase.h"

namespace Morvik::Samples {

int32_t PlayerDataArena::Weapon() {
  auto* switcher = object->Get<IWeaponSwitcher>();
  IWeaponData* held =
      switcher && switcher->CurrentWeapon() ? switcher->CurrentWeapon()->WeaponData() : nullptr;
  // Rifle stays the answer with empty hands, without a profile, or when no entry of the loadout
  // has the held name.
  WeaponName name = WeaponName::Rifle;
  if (ProfileArena* profile = ProfileArena::Current(); profile && held) {
    for (IWeaponEntity* weapon : profile->Loadout()) {
      // The search goes on after a match, so of two entries with the same name the last pistol or
      // shotgun decides.
      if (weapon->Name() != held->Name()) continue;
      if (weapon->WeaponClass() == WeaponClass::HandGun) name = WeaponName::Pistol;
      if (weapon->WeaponClass() == WeaponClass::Shotgun) name = WeaponName::Shotgun;
    }
  }
  return static_cast<int32_t>(name);
}

void PlayerDataArena::Suicide() {
  if (auto* unit = object->Get<UnitControllerBase>()) unit->Death(nullptr);
}

void PlayerDataArena::WhenDestroyed() {
  // His next unit may be there already.
  if (OptionalServices::PlayerData() == this) DeleteInstance();
}

ENGINE_TYPE(PlayerDataArena)

}  // namespace Morvik::Samples
