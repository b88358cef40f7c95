/*
 * Narrows the pointer area of an element to the diamond between the middles of its rectangle's
 * sides.
 */
#include "projects/farm/board/DiamondArea.h"

#include <cmath>

#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

bool DiamondArea::CatchesPointer(const engine::Vector2& screen) {
  const engine::Rect area = rectangle->Area();
  const engine::Vector2 point = rectangle->FromScreen(screen) - area.Center();
  // In a 200 by 100 area, offset (50, 25) gives 0.25 + 0.25 and is just caught; (90, 40) gives
  // 0.85 and passes through.
  return std::abs(point.x) / area.width + std::abs(point.y) / area.height <= 0.5f;
}

ENGINE_TYPE(DiamondArea)

}  // namespace Morvik
