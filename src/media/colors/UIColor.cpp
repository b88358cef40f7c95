/*
 * Registers the id and the colour of a UIColor under their field names.
 */
#include "media/colors/UIColor.h"

#include "engine/objects/Type.h"

namespace Morvik {

void UIColor::Describe(engine::Type& type) {
  type.Field("id", &UIColor::id);
  type.Field("color", &UIColor::color);
}
ENGINE_TYPE(UIColor)

}  // namespace Morvik
