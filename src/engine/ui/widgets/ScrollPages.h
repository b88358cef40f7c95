#pragma once

#include <cstdint>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/canvas/Pointer.h"

namespace engine {

class Rectangle;
class ScrollView;

// Lets the scroll view on its object rest only on whole pages, which are the children of its content, side by
// side and as wide as the view.
class ScrollPages : public Component, public HandlesBeginDrag, public HandlesEndDrag {
 public:
  Ref<Rectangle> marks;   // with a toggle for each page, in their order: that of the page is on
  float duration = 0.2f;  // seconds from one page to the next

  // Where it rests or is going to.
  int32_t Page() const { return page_; }
  void SetPage(int32_t page);  // kept within the pages
  // Turns on the toggle of the page. To be called when pages or toggles have come or gone.
  void Refresh();

  void WhenDragBegins(const Pointer& pointer) override;
  void WhenDragEnds(const Pointer& pointer) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { Refresh(); }
  void EachFrame() override;

 private:
  ScrollView* View() const;
  int32_t Last() const;  // page
  float Place(int32_t page) const;

  int32_t page_ = 0;
  bool isMoving_ = false;
};

}  // namespace engine
