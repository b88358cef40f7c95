/*
 * Arranges children in equal cells, filling one row after another. Measure tells how much room the
 * cells want, and Arrange then places them along one axis at a time. Both take the number of
 * columns from VisibleColumns, which may depend on the width, so X has to be done before Y.
 */
#include "engine/ui/layout/Grid.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {

namespace {

// Rounds up: 7 cells in 3 columns give 6 / 3 + 1 = 3 rows. The columns must not be 0.
int32_t RowsOf(int32_t cells, int32_t columns) { return cells > 0 ? (cells - 1) / columns + 1 : 0; }

}  // namespace

void Grid::SetCellSize(const Vector2& size) { Write(cellSize_, size); }
void Grid::SetSpacing(const Vector2& spacing) { Write(spacing_, spacing); }
void Grid::SetColumns(int32_t columns) { Write(columns_, columns); }

int32_t Grid::VisibleColumns() const {
  if (columns_ > 0) return columns_;
  // A row of n cells has n - 1 gaps, so one gap is added to the room: a width of 320 with cells of
  // 100 and gaps of 10 gives 330 / 110 = 3.
  float step = cellSize_.x + spacing_.x;
  // A hair's breadth more, or a width that was made of whole cells would lose one to rounding.
  float room = rectangle->Width() - PaddingAlong(Axis::X) + spacing_.x + 0.001f;
  // The upper limit is applied before the cast, which a huge quotient would overflow. At least 1
  // column keeps the divisions by it valid.
  return step > 0 ? std::max(static_cast<int32_t>(std::min(room / step, 10000.0f)), 1) : 1;
}

bool Grid::Measure(Axis axis, Extent& extent) {
  auto cells = static_cast<int32_t>(Children().size());
  float gap = spacing_.*Along(axis);
  float step = cellSize_.*Along(axis) + gap;
  auto length = [&](int32_t count) {
    return PaddingAlong(axis) + std::max(step * static_cast<float>(count) - gap, 0.0f);
  };
  if (axis == Axis::Y) {
    extent.least = extent.preferred = length(RowsOf(cells, VisibleColumns()));
  } else if (columns_ > 0) {
    extent.least = extent.preferred = length(columns_);
  } else {
    // One cell is the least. The wish is roughly a square: 10 cells ask for 4 columns.
    extent.least = length(std::min(cells, 1));
    extent.preferred = length(static_cast<int32_t>(std::ceil(std::sqrt(static_cast<float>(cells)))));
  }
  return true;
}

void Grid::Arrange(Axis axis) {
  std::vector<Rectangle*> children = Children();
  auto cells = static_cast<int32_t>(children.size());
  int32_t columns = VisibleColumns();
  bool isX = axis == Axis::X;
  float length = cellSize_.*Along(axis);
  float gap = spacing_.*Along(axis);
  // A row that isn't full counts just the cells it has, so that StartOf aligns what is really
  // there.
  int32_t count = isX ? std::min(columns, cells) : RowsOf(cells, columns);
  float start = StartOf(axis, (length + gap) * static_cast<float>(count) - gap);
  for (int32_t i = 0; i < cells; i++) {
    int32_t place = isX ? i % columns : i / columns;
    Place(children[static_cast<size_t>(i)], axis, start + (length + gap) * static_cast<float>(place), length);
  }
}

void Grid::Describe(engine::Type& type) {
  type.Field("cellSize", &Grid::cellSize_);
  type.Field("spacing", &Grid::spacing_);
  type.Field("columns", &Grid::columns_);
}
ENGINE_TYPE(Grid)

}  // namespace engine
