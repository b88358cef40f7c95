/*
 * Ties a plant's picture to its shadow, and looks up the pair's own rectangle once, then keeps it.
 */
#include "projects/farm/board/PlantPair.h"

#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"

namespace Morvik {

engine::Rectangle* PlantPair::Rect() {
  if (!rect_) rect_ = As<engine::Rectangle>(transform);
  return rect_;
}

void PlantPair::Describe(engine::Type& type) {
  type.Field("plant", &PlantPair::plant);
  type.Field("shadow", &PlantPair::shadow);
}
ENGINE_TYPE(PlantPair)

}  // namespace Morvik
