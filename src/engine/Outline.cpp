/*
 * Lists the outline's color and width for the type system.
 */
#include "engine/Outline.h"

#include "engine/Type.h"

namespace engine {

void Outline::Describe(engine::Type& type) {
  type.Field("color", &Outline::color);
  type.Field("width", &Outline::width);
}
ENGINE_TYPE(Outline)

}  // namespace engine
