/*
 * Works out where a UI rectangle lies and how large it is from its anchors, pivot, anchored
 * position and size delta. Nothing derived is stored: Size and AnchorPoint ask the outer rectangle
 * each time, up the chain of parents. Writes that can alter the size go through Resized, which
 * also tells the Layout, while moving or turning about another pivot does not.
 */
#include "engine/ui/layout/Rectangle.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/layout/Layout.h"

namespace engine {

Rectangle* Rectangle::Outer() const { return As<Rectangle>(Parent()); }

Vector2 Rectangle::AnchorPoint() const {
  Rectangle* outer = Outer();
  if (!outer) return {};
  Vector2 anchor = anchorMin_ + (anchorMax_ - anchorMin_).Scaled(pivot_);
  // The pivot picks a point between the anchors, which is then counted from the outer pivot. With
  // both anchors at 1, an outer pivot of 0.5 and an outer width of 200, x is 100.
  return (anchor - outer->pivot_).Scaled(outer->Size());
}

Vector3 Rectangle::LocalPosition() const { return localPosition_ + Vector3::From(AnchorPoint()); }

void Rectangle::SetLocalPosition(const Vector3& position) {
  SetAnchoredPosition3D(position - Vector3::From(AnchorPoint()));
}

void Rectangle::SetAnchoredPosition(const Vector2& position) {
  SetAnchoredPosition3D(Vector3::From(position, localPosition_.z));
}

void Rectangle::SetAnchors(const Vector2& min, const Vector2& max) {
  if (anchorMin_ == min && anchorMax_ == max) return;
  anchorMin_ = min;
  anchorMax_ = max;
  Resized();
}

void Rectangle::SetPivot(const Vector2& pivot) {
  if (pivot_ == pivot) return;
  pivot_ = pivot;
  // The size doesn't depend on the pivot, so the layout isn't told.
  Touch();
}

void Rectangle::SetSizeDelta(const Vector2& delta) {
  if (sizeDelta_ == delta) return;
  sizeDelta_ = delta;
  Resized();
}

Vector2 Rectangle::OffsetMin() const { return AnchoredPosition() - sizeDelta_.Scaled(pivot_); }

Vector2 Rectangle::OffsetMax() const { return OffsetMin() + sizeDelta_; }

void Rectangle::SetOffsetMin(const Vector2& offset) {
  Vector2 growth = OffsetMin() - offset;
  // The position moves by the part of the growth that lies above the pivot, which holds the upper
  // corner still. With pivot 0.5, position 0 and size 100, an offset of -70 instead of -50 is a
  // growth of 20: position -10, size 120, and the upper edge stays at 50.
  SetAnchoredPosition(AnchoredPosition() - growth.Scaled(Vector2::One() - pivot_));
  SetSizeDelta(sizeDelta_ + growth);
}

void Rectangle::SetOffsetMax(const Vector2& offset) {
  Vector2 growth = offset - OffsetMax();
  SetAnchoredPosition(AnchoredPosition() + growth.Scaled(pivot_));
  SetSizeDelta(sizeDelta_ + growth);
}

Vector2 Rectangle::Size() const {
  // Equal anchors add nothing, which saves the way up through the parents.
  if (anchorMin_ == anchorMax_) return sizeDelta_;
  Rectangle* outer = Outer();
  return outer ? sizeDelta_ + (anchorMax_ - anchorMin_).Scaled(outer->Size()) : sizeDelta_;
}

// Only the difference is added, so the part that comes from the anchors cancels out. Stretched
// over 200 with a delta of -20 it is 180 wide; asking for 150 makes the delta -50.
void Rectangle::SetSize(const Vector2& size) { SetSizeDelta(sizeDelta_ + (size - Size())); }

Rect Rectangle::Area() const {
  Vector2 size = Size();
  return {-size.x * pivot_.x, -size.y * pivot_.y, size.x, size.y};
}

std::array<Vector3, 4> Rectangle::WorldCorners() const {
  Rect area = Area();
  Vector2 max = area.Max();
  return {PointToWorld({area.x, area.y, 0}), PointToWorld({area.x, max.y, 0}),
          PointToWorld({max.x, max.y, 0}), PointToWorld({max.x, area.y, 0})};
}

Vector2 Rectangle::FromScreen(const Vector2& screen) const {
  // The screen is looked at straight on: depth and what is turned away from it don't matter.
  const Matrix& world = World();
  Vector2 from = screen - world.position.XY();
  // The cross product of the two axes as seen on the screen, by which the equation from = x *
  // right + y * up is solved. With both axes of length 2 it is 4, and a from of (10, 6) gives (5,
  // 3). At 0 there is no solution.
  float area = world.right.x * world.up.y - world.right.y * world.up.x;
  if (area == 0) return {};
  return {(from.x * world.up.y - from.y * world.up.x) / area,
          (from.y * world.right.x - from.x * world.right.y) / area};
}

bool Rectangle::Contains(const Vector2& screen) const {
  const Matrix& world = World();
  // Has to come first: FromScreen would answer (0, 0), which is the pivot and may well lie in the
  // area.
  if (world.right.x * world.up.y == world.right.y * world.up.x) return false;  // scaled to nothing
  return Area().Contains(FromScreen(screen));
}

void Rectangle::Resized() {
  Touch();
  if (IsOn()) Client::Current().Of<Layout>().Change(this);
}

void Rectangle::CollectElements() {
  // Built anew from the components, so the list holds plain pointers that are right only until a
  // component comes, goes or is switched.
  elements_.clear();
  for (Component* component : object->Components()) {
    Element* element = component->IsOn() ? As<Element>(component) : nullptr;
    if (element) elements_.push_back(element);
  }
}

void Rectangle::WhenCreated() {
  // The first component of an object: all others find their sizes right.
  if (Canvas* canvas = object->Get<Canvas>()) canvas->Fit();
}

void Rectangle::WhenEnabled() { Client::Current().Of<Layout>().Change(this); }

void Rectangle::WhenDisabled() {
  // What is left to arrange is the rectangle above, which has one child fewer to place.
  if (Rectangle* outer = Outer()) Client::Current().Of<Layout>().Change(outer);
}

void Rectangle::WhenChildrenChange() {
  if (IsOn()) Client::Current().Of<Layout>().Change(this);
}

void Rectangle::Describe(engine::Type& type) {
  type.Field("anchorMin", &Rectangle::anchorMin_);
  type.Field("anchorMax", &Rectangle::anchorMax_);
  type.Field("pivot", &Rectangle::pivot_);
  type.Field("size", &Rectangle::sizeDelta_);
  type.Field("clipping", &Rectangle::clipping_);
}
ENGINE_TYPE(Rectangle)

}  // namespace engine
