/*
 * Gives layout groups the tools they share. A group gathers its children with Children, asks
 * ExtentOf what they want, finds the beginning with StartOf and hands distances from the left or
 * upper edge to Place. Place turns those into anchors, size and position. The group's own size has
 * to be settled before StartOf is called.
 */
#include "engine/ui/layout/LayoutGroup.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/LayoutSize.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {

void Padding::Describe(engine::Type& type) {
  type.Field("left", &Padding::left);
  type.Field("right", &Padding::right);
  type.Field("top", &Padding::top);
  type.Field("bottom", &Padding::bottom);
}

void LayoutGroup::SetPadding(const engine::Padding& padding) { Write(padding_, padding); }
void LayoutGroup::SetAlign(const Vector2& align) { Write(align_, align); }

std::vector<Rectangle*> LayoutGroup::Children() const {
  std::vector<Rectangle*> children;
  for (Transform* child : transform->Children()) {
    auto* inner = As<Rectangle>(child);
    // Inactive and ignored children are left out entirely, so they take neither a place nor a gap.
    if (!inner || !inner->IsOn()) continue;
    auto* size = child->object->Get<LayoutSize>();
    if (!size || !size->IsIgnored()) children.push_back(inner);
  }
  return children;
}

Extent LayoutGroup::ExtentOf(Rectangle* child, Axis axis, bool fills) {
  Extent extent;
  if (Client::Current().Of<Layout>().Measure(child, axis, extent)) return extent;
  // What it measures now may be what it was given to fill the group.
  if (fills) return {};
  float length = child->Size().*Along(axis);
  return {length, length};
}

void LayoutGroup::Place(Rectangle* child, Axis axis, float start, float length) {
  // Counted from the left edge to the right, from the upper edge downward.
  bool isX = axis == Axis::X;
  float Vector2::*along = Along(axis);
  float anchor = isX ? 0 : 1;
  float pivot = child->pivot_.*along;
  // The position is that of the pivot, and y grows upward, so distances from the top become
  // negative. A start of 10, a length of 100 and a pivot of 0.5 give 60 along X and -60 along Y.
  float position = isX ? start + length * pivot : -start - length * (1 - pivot);
  float& place = isX ? child->localPosition_.x : child->localPosition_.y;
  // Without a difference the child isn't touched, so arranging the same thing again changes
  // nothing.
  if (child->anchorMin_.*along == anchor && child->anchorMax_.*along == anchor &&
      child->sizeDelta_.*along == length && place == position) {
    return;
  }
  child->anchorMin_.*along = child->anchorMax_.*along = anchor;
  child->sizeDelta_.*along = length;
  place = position;
  child->Touch();
}

float LayoutGroup::PaddingAlong(Axis axis) const {
  return axis == Axis::X ? padding_.left + padding_.right : padding_.top + padding_.bottom;
}

float LayoutGroup::StartOf(Axis axis, float length) const {
  float room = rectangle->Size().*Along(axis) - PaddingAlong(axis);
  // A width of 320 with a padding of 10 on both sides leaves 300; a length of 200 at align 0.5
  // starts at 10 + 50 = 60. The Y part is turned round because align 1 means the top, where the
  // distance is smallest. If the length exceeds the room, the remainder is negative and the
  // children may begin before the padding ends.
  return axis == Axis::X ? padding_.left + (room - length) * align_.x
                         : padding_.top + (room - length) * (1 - align_.y);
}

void LayoutGroup::Describe(engine::Type& type) {
  type.Field("padding", &LayoutGroup::padding_);
  type.Field("align", &LayoutGroup::align_);
}
ENGINE_TYPE(LayoutGroup)

}  // namespace engine
