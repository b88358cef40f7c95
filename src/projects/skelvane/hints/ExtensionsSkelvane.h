#pragma once

#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"

namespace Morvik {

class Reference;
class ReferenceGetter;

// Helpers that the hints of the map and their labels share.
class ExtensionsSkelvane {
 public:
  // Where a point of the world is seen in a rectangle of that size, counted from its lower left corner.
  static engine::Vector2 ToUIOnScreen(const engine::Vector3& point, const engine::Rect& rect, float offset);
  // False when the getter names no hint. Otherwise `result` is its record, which is none for an unknown id.
  static bool GetRefNotNull(ReferenceGetter* getter, Reference*& result);
};

}  // namespace Morvik
