#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/maths/Color.h"

namespace engine {
class Image;
struct NavigationPath;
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

  static void Describe(engine::Type& type);

 private:
  std::vector<Ref<engine::Image>> dots_;
};

}  // namespace Morvik
