/*
 * Describes the outline's colour and width to the type system by name.
 */
#include "engine/ui/canvas/Outline.h"

#include "engine/objects/Type.h"

namespace engine {

void Outline::Describe(engine::Type& type) {
  type.Field("color", &Outline::color);
  type.Field("width", &Outline::width);
}
ENGINE_TYPE(Outline)

}  // namespace engine
