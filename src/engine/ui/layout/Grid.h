#pragma once

#include <cstdint>

#include "engine/ui/layout/LayoutGroup.h"

namespace engine {

// Places children in rows of equal cells.
class Grid : public LayoutGroup {
 public:
  const Vector2& CellSize() const { return cellSize_; }
  void SetCellSize(const Vector2& size);
  const Vector2& Spacing() const { return spacing_; }
  void SetSpacing(const Vector2& spacing);
  // Cells in a row; 0: as many as there is room for.
  int32_t Columns() const { return columns_; }
  void SetColumns(int32_t columns);

  bool Measure(Axis axis, Extent& extent) override;
  void Arrange(Axis axis) override;

  static void Describe(engine::Type& type);

 private:
  int32_t VisibleColumns() const;

  Vector2 cellSize_ = {100, 100};
  Vector2 spacing_;
  int32_t columns_ = 0;
};

}  // namespace engine
