/*
 * Registers the kind and the two colours of a ColorSet under their field names.
 */
#include "media/colors/ColorSet.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ColorSet::Describe(engine::Type& type) {
  type.Field("type", &ColorSet::type);
  type.Field("gradient", &ColorSet::gradient);
  type.Field("back", &ColorSet::back);
}
ENGINE_TYPE(ColorSet)

}  // namespace Morvik
