#include "projects/hero/world/WeaponsSign.h"

#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/hero/data/weapons/DataWeaponHero.h"
#include "projects/hero/player/IPlayerHero.h"

namespace Morvik {

void WeaponsSign::Refresh() {
  auto* player = OptionalServices::PlayerData<IPlayerHero>();
  DataWeaponsHero* weapons = player ? player->DataWeapons() : nullptr;
  const bool isShown = weapons && weapons->HasChoice();
  for (engine::Transform* part : transform->Children()) part->object->SetActive(isShown);
}

ENGINE_TYPE(WeaponsSign)

}  // namespace Morvik
