#pragma once

#include <cstdint>

#include "engine/maths/Curve.h"
#include "engine/scene/Component.h"
#include "engine/ui/canvas/Pointer.h"
#include "ui/lists/SnapDirection.h"

namespace engine {
class Column;
class Row;
class ScrollView;
}  // namespace engine

namespace Morvik {

// Brings an element of a scrolling list to the middle of the view, as far as the list goes. A drag stops it;
// nothing snaps by itself.
class DragSnapper : public engine::Component, public engine::HandlesBeginDrag, public engine::HandlesEndDrag {
 public:
  Ref<engine::ScrollView> scrollRect;  // none: the one on its object
  SnapDirection direction = SnapDirection::Horizontal;
  int32_t itemCount = 1;
  engine::Curve curve{{{0, 0, 1, 1}, {1, 1, 1, 1}}};  // of the motion, over the time from 0 to 1
  float speed = 8;                                    // whole lists a second
  float speedInterpolation = 8;                       // from which SetItemCount works out the speed
  float elementSize = 3.75f;                          // how many elements fill the view
  bool automaticElementSize = false;                  // measure that instead
  bool useUnknownLogic = true;                        // the two elements at either end snap to that end
  // Carried for others to read.
  Ref<engine::Row> horizontalLayoutGroup;
  Ref<engine::Column> verticalLayoutGroup;

  int32_t ItemCount() const { return itemCount; }
  void SetItemCount(int32_t count);
  float RouleteSpeed() const { return speedInterpolation; }
  void SetRouleteSpeed(float value) { speedInterpolation = value; }
  float ElementSize() const;
  // From one element to the next, in positions of the scroll view; 0 when all of them fit into it.
  float Delta() const;

  // To the index of an element, which may have a fraction. It begins when the frame ends.
  void Snap(float position);
  void SetItem(int32_t item) { Snap(static_cast<float>(item)); }
  void NextItem(int32_t steps) { SetItem(GetTargetPosition() + steps); }
  // The element that is nearest to the present position.
  int32_t GetTargetPosition() const;
  // False before the first snap, and after one that was stopped.
  bool EndSnap() const { return !isSnaping_; }

  void WhenDragBegins(const engine::Pointer&) override { snapRoutine_.Stop(); }
  void WhenDragEnds(const engine::Pointer&) override { snapRoutine_.Stop(); }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine Glide(float position);
  float ScrollTarget(float position) const;
  float Scrolled() const;
  void ScrollTo(float position);

  bool isSnaping_ = true;
  Routine snapRoutine_;
};

}  // namespace Morvik
