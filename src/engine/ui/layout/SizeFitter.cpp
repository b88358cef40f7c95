/*
 * Keeps the choice of which axes follow the contents, and names both flags to the type system; no
 * size is computed here.
 */
#include "engine/ui/layout/SizeFitter.h"

#include "engine/objects/Type.h"

namespace engine {

void SizeFitter::SetFit(bool width, bool height) {
  Write(width_, width);
  Write(height_, height);
}

void SizeFitter::Describe(engine::Type& type) {
  type.Field("width", &SizeFitter::width_);
  type.Field("height", &SizeFitter::height_);
}
ENGINE_TYPE(SizeFitter)

}  // namespace engine
