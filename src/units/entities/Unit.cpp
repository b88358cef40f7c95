/*
 * Binds the fields of a unit to the names under which the engine's type description knows them,
 * and stores its primary weapon.
 */
#include "units/entities/Unit.h"

#include "combat/weapons/IWeaponEntity.h"
#include "data/stats/Settings.h"
#include "economy/resources/Cost.h"
#include "engine/objects/Type.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

void Unit::SetPrimaryWeapon(IWeaponEntity* weapon) { primaryWeapon = weapon; }

void Unit::Describe(engine::Type& type) {
  // The quoted name is separate from the member: renaming the member leaves it as it is.
  type.Field("title", &Unit::title);
  type.Field("id", &Unit::id);
  type.Field("type", &Unit::type);
  type.Field("description", &Unit::description);
  type.Field("icon", &Unit::icon);
  type.Field("prefabBase", &Unit::prefabBase);
  type.Field("prefabBattle", &Unit::prefabBattle);
  type.Field("settings", &Unit::settings);
  type.Field("primaryWeapon", &Unit::primaryWeapon);
  type.Field("cost", &Unit::cost);
  type.Field("state", &Unit::state);
}
ENGINE_TYPE(Unit)

}  // namespace Morvik
