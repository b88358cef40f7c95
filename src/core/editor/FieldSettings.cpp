/*
 * Gives the engine's type description a name for each member of a column's settings. These strings
 * are separate from the C++ names: renaming a member does not change them.
 */
#include "core/editor/FieldSettings.h"

#include "engine/objects/Type.h"

namespace Morvik {

void FieldSettings::Describe(engine::Type& type) {
  type.Field("field", &FieldSettings::field);
  type.Field("size", &FieldSettings::size);
  type.Field("hint", &FieldSettings::hint);
  type.Field("fullInfo", &FieldSettings::fullInfo);
  type.Field("fieldType", &FieldSettings::fieldType);
  type.Field("subWindow", &FieldSettings::subWindow);
  type.Field("style", &FieldSettings::style);
  type.Field("filters", &FieldSettings::filters);
}

}  // namespace Morvik
