#pragma once

#include <algorithm>

#include "engine/maths/Vector2.h"

namespace engine {

// (x, y) is the corner with the smallest coordinates.
struct Rect {
  float x = 0;
  float y = 0;
  float width = 0;
  float height = 0;

  constexpr Vector2 Position() const { return {x, y}; }
  constexpr Vector2 Size() const { return {width, height}; }
  constexpr Vector2 Center() const { return {x + width / 2, y + height / 2}; }
  constexpr Vector2 Max() const { return {x + width, y + height}; }
  // The edges at x and y belong to the rectangle, the opposite ones don't: neighbours never share a point.
  constexpr bool Contains(Vector2 point) const {
    return point.x >= x && point.x < x + width && point.y >= y && point.y < y + height;
  }
  // What both have in common; without any size if that is nothing.
  constexpr Rect Overlap(const Rect& other) const {
    const Vector2 from = {std::max(x, other.x), std::max(y, other.y)};
    const Vector2 to = {std::min(Max().x, other.Max().x), std::min(Max().y, other.Max().y)};
    return {from.x, from.y, std::max(to.x - from.x, 0.0f), std::max(to.y - from.y, 0.0f)};
  }

  friend constexpr bool operator==(const Rect&, const Rect&) = default;
};

}  // namespace engine
