#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"
#include "engine/scene/Transform.h"
#include "engine/ui/layout/Element.h"

namespace engine {

class Layout;
class LayoutGroup;

// The transform of a UI object: an area that is tied to that of its parent. All lengths are in canvas units,
// x to the right and y up.
//
// The anchors are two points of the parent's area, in parts of its size from its lower left corner: (0, 0) to
// (1, 1). Where they differ along an axis, the rectangle stretches with its parent. Everything else counts
// from them, so writing them keeps the numbers of the anchored position and the size delta.
class Rectangle : public Transform {
 public:
  const Vector2& AnchorMin() const { return anchorMin_; }
  const Vector2& AnchorMax() const { return anchorMax_; }
  void SetAnchorMin(const Vector2& anchor) { SetAnchors(anchor, anchorMax_); }
  void SetAnchorMax(const Vector2& anchor) { SetAnchors(anchorMin_, anchor); }
  void SetAnchors(const Vector2& min, const Vector2& max);
  // The point about which it turns and scales, in parts of its own size.
  const Vector2& Pivot() const { return pivot_; }
  void SetPivot(const Vector2& pivot);

  // From the anchors to the pivot. The same value as the local position, seen from another place.
  Vector2 AnchoredPosition() const { return localPosition_.XY(); }
  void SetAnchoredPosition(const Vector2& position);
  // With the depth.
  const Vector3& AnchoredPosition3D() const { return localPosition_; }
  void SetAnchoredPosition3D(const Vector3& position) { Transform::SetLocalPosition(position); }
  Vector3 LocalPosition() const override;
  void SetLocalPosition(const Vector3& position) override;

  // How much larger it is than the distance between its anchors.
  const Vector2& SizeDelta() const { return sizeDelta_; }
  void SetSizeDelta(const Vector2& delta);
  // From the lower anchor to the lower left corner, and from the upper anchor to the upper right one. Writing
  // one keeps the other corner in its place.
  Vector2 OffsetMin() const;
  Vector2 OffsetMax() const;
  void SetOffsetMin(const Vector2& offset);
  void SetOffsetMax(const Vector2& offset);

  // What results from all this. Writing keeps the anchors.
  Vector2 Size() const;
  float Width() const { return Size().x; }
  float Height() const { return Size().y; }
  void SetSize(const Vector2& size);
  void SetWidth(float width) { SetSize({width, Height()}); }
  void SetHeight(float height) { SetSize({Width(), height}); }
  // Its area in its own coordinates, whose origin is the pivot.
  Rect Area() const;
  // Lower left, upper left, upper right, lower right.
  std::array<Vector3, 4> WorldCorners() const;
  // Whether a point of the screen lies in it.
  bool Contains(const Vector2& screen) const;
  // A point of the screen in its own coordinates.
  Vector2 FromScreen(const Vector2& screen) const;

  // The rectangle above; none below a plain transform and at the top level.
  Rectangle* Outer() const;
  // Its elements that are on, in the order of their addition.
  const std::vector<Element*>& Elements() const { return elements_; }
  // The first of them that is a T, or none.
  template <class T>
  T* FindElement() const {
    for (Element* element : elements_) {
      if (T* found = As<T>(element)) return found;
    }
    return nullptr;
  }

  // What lies below it is seen and touched only inside its area, as in a scroll view.
  bool IsClipping() const { return clipping_; }
  void SetClipping(bool clipping) { clipping_ = clipping; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void WhenChildrenChange() override;
  void WhenFieldsChanged() override { Resized(); }

 private:
  friend class Canvas;
  friend class Element;
  friend class Layout;
  friend class LayoutGroup;

  Vector2 AnchorPoint() const;  // from the pivot of the rectangle above
  void Resized();
  void CollectElements();

  Vector2 anchorMin_ = {0.5f, 0.5f};
  Vector2 anchorMax_ = {0.5f, 0.5f};
  Vector2 pivot_ = {0.5f, 0.5f};
  Vector2 sizeDelta_ = {100, 100};
  bool clipping_ = false;
  std::vector<Element*> elements_;

  // Kept by the layout.
  struct Wish {
    Extent extent;
    bool exists = false;
    bool known = false;
  };
  Wish extents_[2];                 // what its contents want, along each axis
  Vector2 settledSize_ = {-1, -1};  // when it was last laid out
  bool unsettled_ = false;          // something in it has changed since
  bool queued_ = false;             // the layout will come to it
};

}  // namespace engine
