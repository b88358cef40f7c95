#include "projects/minor/belmoth/data/ReferenceUnitBelmoth.h"

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik::BELMOTH {

void ReferenceUnitBelmoth::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  keys("settings", settings);
  keys("isBoss", isBoss);
  // As text, in any case.
  if (keys.IsReading()) {
    movePattern = ExtensionsBase::Extract<UnitMovePattern>(keys.dictionary, "movePattern");
  } else {
    keys.Write("movePattern", engine::ToText(movePattern));
  }
}

void ReferenceUnitBelmoth::Describe(engine::Type& type) {
  type.Field("settings", &ReferenceUnitBelmoth::settings);
  type.Field("movePattern", &ReferenceUnitBelmoth::movePattern);
  type.Field("isBoss", &ReferenceUnitBelmoth::isBoss);
}
ENGINE_TYPE(ReferenceUnitBelmoth)
ENGINE_TYPE(ReferenceUnitsBelmoth)

}  // namespace Morvik::BELMOTH
