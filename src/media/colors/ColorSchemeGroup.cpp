/*
 * Describes the name and the colours of a group as fields.
 */
#include "media/colors/ColorSchemeGroup.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ColorSchemeGroup::Describe(engine::Type& type) {
  type.Field("id", &ColorSchemeGroup::id);
  type.Field("colors", &ColorSchemeGroup::colors);
}
ENGINE_TYPE(ColorSchemeGroup)

}  // namespace Morvik
