#pragma once

#include <vector>

#include "engine/maths/Vector2.h"
#include "engine/maths/Vector4.h"
#include "projects/minor/quenmar/screens/WindowQuenmar.h"

namespace Morvik::UI::QUENMAR {

class ItemFundo;

// Holds the picture behind all pages, and gives it its colours.
class WindowBackgroundQuenmar : public WindowQuenmar {
 public:
  Ref<ItemFundo> itemFundo;
  // Of a grid of cells over the page, and the areas of it that texts take: row, column, rows and columns.
  engine::Vector2 totalSize{1800, 3000};
  int32_t itemSize = 100;
  int32_t spacing = 5;
  std::vector<engine::Vector4> areas;

  void Init() override;
  bool IsInTextArea(int32_t row, int32_t column) const;
  int32_t Columns() const { return width_; }
  int32_t Rows() const { return height_; }

  static void Describe(engine::Type& type);

 private:
  int32_t width_ = 0, height_ = 0;
};

}  // namespace Morvik::UI::QUENMAR
