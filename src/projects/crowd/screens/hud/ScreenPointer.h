#pragma once

#include "ui/lists/ListItem.h"

namespace Morvik {

// Base of the marks that stand over something in the world. Where that is out of sight, the mark is held at
// the edge of the screen and points to it.
class ScreenPointer : public ListItem {
 public:
  engine::Vector2 offsetDown{128, 128};  // nearer to an edge it counts as out of sight
  engine::Vector2 offsetUp{128, 128};    // where it is then held, at the left and the lower edge
  Ref<engine::Rectangle> rotator;        // turned towards it
  engine::Vector3 eulerAngles;           // of the rotator; the third one is its last angle
  engine::Vector2 angle{0, 1};           // its picture points away from there

  bool IsOnScreen() const { return isOnScreen_; }

  static void Describe(engine::Type& type);

 protected:
  // The lift is in units of the canvas.
  void PointAt(const engine::Vector3& world, float lift);

 private:
  static bool Hold(float& place, float size, float nearEdge, float farEdge);

  bool isOnScreen_ = true;
};

}  // namespace Morvik
