#pragma once

#include <cstdint>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/ui/layout/Element.h"

namespace engine {

class Rectangle;
class ScrollView;

// Keeps a client's layout groups in order: Client::Current().Of<Layout>(). It looks only at rectangles whose
// size, children or contents have changed, and at those that have to make room for them.
class Layout {
 public:
  // Brings everything in order now. Each frame does it before it is drawn.
  void Settle();
  // Something in the rectangle is different: its contents, its children or its own size.
  void Change(Rectangle* rectangle);

  // What the contents of a rectangle want along an axis; false if they have no wish.
  bool Measure(Rectangle* rectangle, Axis axis, Extent& extent);

  // How many rectangles have been measured or arranged so far.
  int64_t Work() const { return work_; }

 private:
  friend class ScrollView;

  void Arrange(Rectangle* rectangle, Axis axis);

  std::vector<Link<Rectangle>> changed_;  // the outermost ones that a change concerns
  std::vector<ScrollView*> scrollViews_;  // that are on
  int64_t work_ = 0;
};

}  // namespace engine
