/*
 * Moves a level between its record and its fields. The list of enemies goes through Keys by hand,
 * one id at a time, while settings and bossID are registered with Stored.
 */
#include "projects/minor/belmoth/data/ReferenceLevelBelmoth.h"

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik::BELMOTH {

void ReferenceLevelBelmoth::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  if (keys.IsReading()) {
    // Reading replaces the list: ids from an earlier reading would otherwise stay, even when the
    // record has no list.
    enemyIDList.clear();
    if (auto* ids = ExtensionsBase::Extract<engine::List>(keys.dictionary, "enemyIDList")) {
      for (const Value& id : ids->values) enemyIDList.push_back(id.Get<std::string>());
    }
  } else {
    auto* ids = New<engine::List>();
    for (const std::string& id : enemyIDList) ids->values.emplace_back(id);
    keys.Write("enemyIDList", ids);
  }
}

void ReferenceLevelBelmoth::Describe(engine::Type& type) {
  type.Stored("settings", &ReferenceLevelBelmoth::settings);
  type.Field("enemyIDList", &ReferenceLevelBelmoth::enemyIDList);
  type.Stored("bossID", &ReferenceLevelBelmoth::bossID);
}
ENGINE_TYPE(ReferenceLevelBelmoth)
ENGINE_TYPE(ReferenceLevelsBelmoth)

}  // namespace Morvik::BELMOTH
