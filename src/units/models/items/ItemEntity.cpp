/*
 * Registers the authored fields of a catalogue item by name and gives access to its settings.
 */
#include "units/models/items/ItemEntity.h"

#include "data/stats/Settings.h"
#include "engine/objects/Type.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// The item's own object, not a copy, so a change made through it shows for everyone who holds it.
// Null when none is set.
Settings* ItemEntity::Settings() const { return settings; }

void ItemEntity::Describe(engine::Type& type) {
  type.Field("title", &ItemEntity::title);
  type.Field("id", &ItemEntity::id);
  type.Field("type", &ItemEntity::type);
  type.Field("description", &ItemEntity::description);
  type.Field("icon", &ItemEntity::icon);
  type.Field("prefabBase", &ItemEntity::prefabBase);
  type.Field("prefabBattle", &ItemEntity::prefabBattle);
  type.Field("settings", &ItemEntity::settings);
  type.Field("customizeType", &ItemEntity::customizeType);
}
ENGINE_TYPE(ItemEntity)

}  // namespace Morvik
