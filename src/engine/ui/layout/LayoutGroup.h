#pragma once

#include <vector>

#include "engine/maths/Vector2.h"
#include "engine/ui/layout/Element.h"

namespace engine {

// Space between the edges of a group and its children.
struct Padding {
  float left = 0;
  float right = 0;
  float top = 0;
  float bottom = 0;

  static void Describe(engine::Type& type);
  friend constexpr bool operator==(const Padding&, const Padding&) = default;
};

// Places the children of its object, in their order; inactive ones take no room. It ties them to its upper
// left corner. A child gets the length that its contents want (a label, another group, a LayoutSize), else it
// keeps its own.
class LayoutGroup : public Element {
 public:
  const engine::Padding& Padding() const { return padding_; }
  void SetPadding(const engine::Padding& padding);
  // Where the children stand together if there is more room than they need: (0, 1) is the upper left corner.
  const Vector2& Align() const { return align_; }
  void SetAlign(const Vector2& align);

  // Places all children along an axis. The rectangle has its size by then.
  virtual void Arrange(Axis axis) = 0;

  static void Describe(engine::Type& type);

 protected:
  std::vector<Rectangle*> Children() const;
  // What a child wants. One without a wish keeps its length, unless it is to fill the group.
  static Extent ExtentOf(Rectangle* child, Axis axis, bool fills);
  // `start` is the distance from the left or upper edge.
  static void Place(Rectangle* child, Axis axis, float start, float length);
  float PaddingAlong(Axis axis) const;
  // Where `length` begins within the room that the padding leaves.
  float StartOf(Axis axis, float length) const;

 private:
  engine::Padding padding_;
  Vector2 align_ = {0, 1};
};

}  // namespace engine
