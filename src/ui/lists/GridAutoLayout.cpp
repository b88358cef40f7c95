/*
 * Sizes the cells of a grid from its width and column count. EachFrame compares the width with the
 * last one handled and calls SetSize only on a change, so call SetSize directly after changing
 * columns, spacing or padding.
 */
#include "ui/lists/GridAutoLayout.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "engine/ui/layout/Grid.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

void GridAutoLayout::EachFrame() {
  if (!gridLayout || gridLayout->rectangle->Width() == size_) return;
  size_ = gridLayout->rectangle->Width();
  SetSize();
}

// For a width of 500, paddings of 10, spacing of 10 and 4 columns, a cell is (500 - 40 - 30) / 4 =
// 107.5 wide.
void GridAutoLayout::SetSize() {
  if (!gridLayout || gridLayout->Columns() <= 0) return;
  const engine::Vector2 area = gridLayout->rectangle->Size(), spacing = gridLayout->Spacing();
  const engine::Padding& padding = gridLayout->Padding();
  const auto columns = static_cast<float>(gridLayout->Columns()), rows = static_cast<float>(maxRows);
  // The padding counts twice; grids are authored with that in mind.
  float cell = (area.x - (padding.left + padding.right) * 2 - spacing.x * (columns - 1)) / columns;
  // The row limit can only shrink a cell, and applies only to square ones.
  if (maxRows > 0 && autoHeight)
    cell = std::min(cell, (area.y - padding.top - padding.bottom) / rows - (spacing.y / rows - 1));
  gridLayout->SetCellSize({cell, autoHeight ? cell : gridLayout->CellSize().y});
}

void GridAutoLayout::Describe(engine::Type& type) {
  type.Field("gridLayout", &GridAutoLayout::gridLayout);
  type.Field("autoHeight", &GridAutoLayout::autoHeight);
  type.Field("maxRows", &GridAutoLayout::maxRows);
}
ENGINE_TYPE(GridAutoLayout)

}  // namespace Morvik
