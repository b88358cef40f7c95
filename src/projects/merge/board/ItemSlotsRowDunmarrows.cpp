/*
 * Sets up a board row whose single number serves as its id, its object name and the sorting order
 * of its canvas: row 3 is named "Row[3]" and sorts at 3.
 */
#include "projects/merge/board/ItemSlotsRowDunmarrows.h"

#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Canvas.h"

namespace Morvik {

void ItemSlotsRowDunmarrows::Initialize(const Params& parameters) {
  SetID(parameters.Get<int32_t>());
  object->name = engine::Text::Format("Row[{0}]", ID());
  if (canvas) canvas->sortingOrder = ID();
}

// Without a canvas the layer is 0.
int32_t ItemSlotsRowDunmarrows::CanvasLayer() const { return canvas ? canvas->sortingOrder : 0; }

void ItemSlotsRowDunmarrows::Describe(engine::Type& type) {
  type.Field("canvas", &ItemSlotsRowDunmarrows::canvas);
}
ENGINE_TYPE(ItemSlotsRowDunmarrows)

}  // namespace Morvik
