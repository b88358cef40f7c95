/*
 * Measures and places children that stand in a line. Measure sums their extents along the
 * direction, takes the largest across it, and adds padding and gaps. Arrange starts from the same
 * extents and turns the room that the rectangle really has into a length and a start for each
 * child.
 */
#include "engine/ui/layout/Line.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {

void Line::SetSpacing(float spacing) { Write(spacing_, spacing); }

void Line::SetFill(bool width, bool height) {
  Write(fillWidth_, width);
  Write(fillHeight_, height);
}

bool Line::Measure(Axis axis, Extent& extent) {
  std::vector<Rectangle*> children = Children();
  for (Rectangle* child : children) {
    Extent inner = ExtentOf(child, axis, Fills(axis));
    if (axis == direction_) {
      extent.least += inner.least;
      extent.preferred += inner.preferred;
    } else {
      extent.least = std::max(extent.least, inner.least);
      extent.preferred = std::max(extent.preferred, inner.preferred);
    }
  }
  float edges = PaddingAlong(axis);
  // For an empty line, size() - 1 would wrap round to a huge number.
  if (axis == direction_ && !children.empty()) edges += spacing_ * static_cast<float>(children.size() - 1);
  extent.least += edges;
  extent.preferred += edges;
  return true;
}

void Line::Arrange(Axis axis) {
  std::vector<Rectangle*> children = Children();
  if (children.empty()) return;
  float room = rectangle->Size().*Along(axis) - PaddingAlong(axis);
  if (axis != direction_) {
    for (Rectangle* child : children) {
      Extent wish = ExtentOf(child, axis, Fills(axis));
      // Across the line, a child without fill gets its preferred length up to the room, but its
      // least wins even where that sticks out.
      float length = std::max(wish.least, Fills(axis) ? room : std::min(wish.preferred, room));
      Place(child, axis, StartOf(axis, length), length);
    }
    return;
  }

  auto count = static_cast<float>(children.size());
  float gaps = spacing_ * (count - 1);
  float least = gaps, preferred = gaps;
  for (Rectangle* child : children) {
    Extent wish = ExtentOf(child, axis, Fills(axis));
    least += wish.least;
    preferred += wish.preferred;
  }
  // Where there is too little room, all give up the same part of what they can spare.
  float share =
      preferred > room && preferred > least ? std::max(room - least, 0.0f) / (preferred - least) : 1;
  // Two children of least 40 and preferred 100, spacing 10, in a room of 150: least is 90,
  // preferred 210, share 0.5, so each gets 70. In a room below 90 share is 0 and the line
  // overflows.
  float used = least + (preferred - least) * share;
  // In a room of 300 the same two use 210, so with fill each gets 45 more.
  float extra = Fills(axis) ? std::max(room - used, 0.0f) / count : 0;
  float start = StartOf(axis, used + extra * count);
  for (Rectangle* child : children) {
    Extent wish = ExtentOf(child, axis, Fills(axis));
    float length = wish.least + (wish.preferred - wish.least) * share + extra;
    Place(child, axis, start, length);
    start += length + spacing_;
  }
}

void Line::Describe(engine::Type& type) {
  type.Field("spacing", &Line::spacing_);
  type.Field("fillWidth", &Line::fillWidth_);
  type.Field("fillHeight", &Line::fillHeight_);
}
ENGINE_TYPE(Line)

}  // namespace engine
