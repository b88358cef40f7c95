/*
 * Moves a kind of enemy between its record and its fields; the move pattern passes through Keys as
 * text, the other two fields are registered with Stored.
 */
#include "projects/minor/belmoth/data/ReferenceUnitBelmoth.h"

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik::BELMOTH {

void ReferenceUnitBelmoth::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  // As text, in any case.
  if (keys.IsReading()) {
    movePattern = ExtensionsBase::Extract<UnitMovePattern>(keys.dictionary, "movePattern");
  } else {
    // Extract must be able to turn this text back into the same pattern when the record is read.
    keys.Write("movePattern", engine::ToText(movePattern));
  }
}

void ReferenceUnitBelmoth::Describe(engine::Type& type) {
  type.Stored("settings", &ReferenceUnitBelmoth::settings);
  type.Field("movePattern", &ReferenceUnitBelmoth::movePattern);
  type.Stored("isBoss", &ReferenceUnitBelmoth::isBoss);
}
ENGINE_TYPE(ReferenceUnitBelmoth)
ENGINE_TYPE(ReferenceUnitsBelmoth)

}  // namespace Morvik::BELMOTH
