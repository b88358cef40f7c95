#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"

namespace engine {
class Camera;
class Image;
struct NavigationPath;
class Rectangle;
}  // namespace engine

namespace Morvik {

// Dots that run ahead of the player on the ground. They show where his way bends next, which an arrow alone
// can't: beside a table it would seem to turn round for no reason.
class WayTrail : public BehaviourBase {
 public:
  Ref<engine::Image> dot;  // the original of them all; its anchors belong in the lower left corner
  float length = 12;       // metres that are shown of the way
  float gap = 1.2f;        // metres from one to the next
  float speed = 1.5f;      // metres a second, seen by the player
  engine::Color color = engine::Color::White();

  // None hides it.
  void Show(const engine::NavigationPath* way);
  // Moves the holder of an arrow, its first child, so that it lies on the dots beside the player's figure and
  // points away from his feet; or so many canvas units beyond. Answers that direction on the screen.
  engine::Vector2 LayArrow(engine::Rectangle* holder, const engine::NavigationPath& way,
                           float beyond = 0) const;

  static void Describe(engine::Type& type);

 private:
  static const engine::Camera* Camera();
  float Scale() const;  // pixels in a canvas unit

  std::vector<Ref<engine::Image>> dots_;
};

}  // namespace Morvik
