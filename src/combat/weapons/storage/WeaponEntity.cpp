/*
 * Registers the fields of a catalogue weapon by name and derives its subfolder from its slot.
 */
#include "combat/weapons/storage/WeaponEntity.h"

#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

// Worked out on each call, so a change of slot changes the subfolder at once and no second field
// has to follow.
std::string WeaponEntity::Subfolder() { return engine::ToText(slot); }

void WeaponEntity::Describe(engine::Type& type) {
  type.Field("title", &WeaponEntity::title);
  type.Field("id", &WeaponEntity::id);
  type.Field("type", &WeaponEntity::type);
  type.Field("weaponClass", &WeaponEntity::weaponClass);
  type.Field("slot", &WeaponEntity::slot);
  type.Field("description", &WeaponEntity::description);
  type.Field("icon", &WeaponEntity::icon);
  type.Field("prefabBase", &WeaponEntity::prefabBase);
  type.Field("prefabBattle", &WeaponEntity::prefabBattle);
  type.Field("settings", &WeaponEntity::settings);
}
ENGINE_TYPE(WeaponEntity)

}  // namespace Morvik
