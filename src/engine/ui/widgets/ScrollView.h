#pragma once

#include "engine/maths/Vector2.h"
#include "engine/objects/Ref.h"
#include "engine/ui/canvas/Pointer.h"
#include "engine/ui/layout/Element.h"

namespace engine {

class Rectangle;

// Shows a part of its content and moves it with the finger or the wheel. What stands outside the view isn't
// seen.
class ScrollView : public Element, public HandlesBeginDrag, public HandlesDrag, public HandlesWheel {
 public:
  bool horizontal = true;  // the axes along which the player moves it
  bool vertical = true;
  Ref<Rectangle> view;     // none: the own one
  Ref<Rectangle> content;  // a child of the view
  float wheelStep = 60;    // in canvas units

  // 0 to 1 along each axis: horizontally 1 is the end, vertically 1 is the top. A content that fits into the
  // view stands at its beginning.
  Vector2 Position() const { return {HorizontalPosition(), VerticalPosition()}; }
  void SetPosition(const Vector2& position);
  float HorizontalPosition() const;
  void SetHorizontalPosition(float position);
  float VerticalPosition() const;
  void SetVerticalPosition(float position);
  // Brings a part of the content to the middle, as far as the content goes, unless all of it is in view.
  void Reveal(const Rectangle* part);

  void WhenDragBegins(const Pointer& pointer) override;
  void WhenDragged(const Pointer& pointer) override;
  void WhenWheelTurns(const Pointer& pointer, const Vector2& steps) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  friend class Layout;

  struct Span;

  Rectangle* View() const;
  Span SpanAlong(Axis axis) const;
  void SetStart(Axis axis, float start);
  void Move(const Vector2& distance);
  void KeepInside();  // after either of the two has changed its size

  Vector2 grip_;  // of the finger on the content
};

}  // namespace engine
