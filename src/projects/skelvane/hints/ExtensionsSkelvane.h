#pragma once

#include <string>

#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

class Reference;
class ReferenceGetter;
class ReferenceHint;

// Helpers that the hints of the map and their labels share.
class ExtensionsSkelvane {
 public:
  // Where a point of the world is seen in a rectangle of that size, counted from its lower left corner.
  static engine::Vector2 ToUIOnScreen(const engine::Vector3& point, const engine::Rect& rect, float offset);
  // False when the getter names no hint. Otherwise `result` is its record, which is none for an unknown id.
  static bool GetRefNotNull(ReferenceGetter* getter, Reference*& result);
  // None for an unknown id.
  static ReferenceHint* HintNamed(const std::string& id);
  // Asks for a hint if there is one with that id. Whether it is still wanted, and whose turn it is, is
  // decided where the message arrives.
  static void SendHint(const std::string& id, engine::Transform* target);
  // Ends it if it is shown.
  static void HideHint(const std::string& id);
};

}  // namespace Morvik
