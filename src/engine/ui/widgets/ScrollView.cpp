/*
 * Moves a content rectangle behind a view, and reads and writes its place as a position from 0 to
 * 1. Everything rests on SpanAlong, which measures both rectangles afresh, and on SetStart, which
 * shifts the content to a wanted start. Drags, the wheel and Reveal go through Move, which obeys
 * the axis switches and ends in KeepInside. The position setters do neither: they write a locked
 * axis too, and don't clamp.
 */
#include "engine/ui/widgets/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {

// How the content lies behind the view along one axis.
struct ScrollView::Span {
  float start;     // from the lower or left edge of the content to that of the view
  float overflow;  // how much longer the content is
  float rest;      // where a content that fits starts: at the left, at the top

  // A content 300 long in a view of 100 overflows by 200; a start of 50 is then position 0.25.
  float Position(float ifFits) const { return overflow > 0 ? start / overflow : ifFits; }
};

Rectangle* ScrollView::View() const { return view ? view.Get() : rectangle; }

ScrollView::Span ScrollView::SpanAlong(Axis axis) const {
  float Vector2::*along = Along(axis);
  Rectangle* view = View();
  if (!view || !content) return {0, 0, 0};
  Rect outer = view->Area(), inner = content->Area();
  float scale = content->LocalScale().XY().*along;
  // The content's lower or left edge in the coordinates of its parent. It is compared with the
  // view's own area, so the content has to stand directly below the view; its scale is counted,
  // its rotation is not.
  float begin = content->LocalPosition().XY().*along + inner.Position().*along * scale;
  float overflow = inner.Size().*along * scale - outer.Size().*along;
  // Vertically, a start equal to the overflow makes the upper edges meet. A content of 60 in a
  // view of 100 has an overflow of -40, so it rests with its lower edge 40 above that of the view.
  return {outer.Position().*along - begin, overflow, axis == Axis::X ? 0 : overflow};
}

void ScrollView::SetStart(Axis axis, float start) {
  // Moving the content forward lowers the start by as much: from a start of 30 to one of 50, it
  // moves by -20.
  float distance = SpanAlong(axis).start - start;
  // A position that isn't a finite number would otherwise stay in the content's place and spoil
  // each later calculation.
  if (!content || distance == 0 || !std::isfinite(distance)) return;
  Vector2 position = content->AnchoredPosition();
  position.*Along(axis) += distance;
  content->SetAnchoredPosition(position);
}

float ScrollView::HorizontalPosition() const { return SpanAlong(Axis::X).Position(0); }
float ScrollView::VerticalPosition() const { return SpanAlong(Axis::Y).Position(1); }

void ScrollView::SetHorizontalPosition(float position) {
  Span span = SpanAlong(Axis::X);
  SetStart(Axis::X, span.overflow > 0 ? span.overflow * position : span.rest);
}

void ScrollView::SetVerticalPosition(float position) {
  Span span = SpanAlong(Axis::Y);
  SetStart(Axis::Y, span.overflow > 0 ? span.overflow * position : span.rest);
}

void ScrollView::SetPosition(const Vector2& position) {
  SetHorizontalPosition(position.x);
  SetVerticalPosition(position.y);
}

void ScrollView::Reveal(const Rectangle* part) {
  const Rectangle* view = View();
  if (!view || !part) return;
  const std::array<Vector3, 4> corners = part->WorldCorners();
  // Opposite corners, lower left and upper right, brought into the view's coordinates.
  const Vector2 low = view->PointToLocal(corners[0]).XY(), high = view->PointToLocal(corners[2]).XY();
  const Rect area = view->Area();
  const bool isHidden = (horizontal && (low.x < area.x || high.x > area.Max().x)) ||
                        (vertical && (low.y < area.y || high.y > area.Max().y));
  // Puts the middle of the part in the middle of the view; near an end of the content, KeepInside
  // holds it back.
  if (isHidden) Move(area.Center() - (low + high) / 2);
}

void ScrollView::KeepInside() {
  for (Axis axis : {Axis::X, Axis::Y}) {
    if (!(axis == Axis::X ? horizontal : vertical)) continue;
    Span span = SpanAlong(axis);
    // A content that fits has a negative overflow, for which clamp would get its bounds in the
    // wrong order; it goes to its rest instead.
    SetStart(axis, span.overflow > 0 ? std::clamp(span.start, 0.0f, span.overflow) : span.rest);
  }
}

void ScrollView::Move(const Vector2& distance) {
  if (!content) return;
  content->SetAnchoredPosition(content->AnchoredPosition() +
                               Vector2{horizontal ? distance.x : 0, vertical ? distance.y : 0});
  KeepInside();
}

void ScrollView::WhenDragBegins(const Pointer& pointer) {
  // The distance from the content's position to the pointer, in view units: a pointer at 40 and a
  // content at 10 give 30.
  if (View() && content) grip_ = View()->FromScreen(pointer.position) - content->AnchoredPosition();
}

void ScrollView::WhenDragged(const Pointer& pointer) {
  // Counted from the grip, not from the last event: with the pointer now at 55, the content at 10
  // moves by 55 - 30 - 10 = 15. After a drag beyond the end, it therefore stays until the pointer
  // has come back as far.
  if (View() && content) Move(View()->FromScreen(pointer.position) - grip_ - content->AnchoredPosition());
}

void ScrollView::WhenWheelTurns(const Pointer&, const Vector2& steps) {
  // Turning it up shows what stands further up. A list that runs sideways only follows it too.
  if (vertical) {
    Move({-steps.x * wheelStep, -steps.y * wheelStep});
  } else {
    // Turning up by one step moves the content to the right, towards its left end.
    Move({-(steps.x - steps.y) * wheelStep, 0});
  }
}

void ScrollView::WhenEnabled() {
  Element::WhenEnabled();
  if (View()) View()->SetClipping(true);
  Client::Current().Of<Layout>().scrollViews_.push_back(this);
}

void ScrollView::WhenDisabled() {
  Element::WhenDisabled();
  // The layout holds a plain pointer, which must not outlast the time this view is on.
  std::erase(Client::Current().Of<Layout>().scrollViews_, this);
}

void ScrollView::Describe(engine::Type& type) {
  type.Field("horizontal", &ScrollView::horizontal);
  type.Field("vertical", &ScrollView::vertical);
  type.Field("view", &ScrollView::view);
  type.Field("content", &ScrollView::content);
  type.Field("wheelStep", &ScrollView::wheelStep);
  type.Method("SetHorizontalPosition", &ScrollView::SetHorizontalPosition);
  type.Method("SetVerticalPosition", &ScrollView::SetVerticalPosition);
}
ENGINE_TYPE(ScrollView)

}  // namespace engine
