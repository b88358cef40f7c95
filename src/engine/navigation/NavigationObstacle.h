#pragma once

#include <cstdint>
#include <optional>

#include "engine/physics/Shape.h"
#include "engine/scene/Component.h"

namespace engine {

// A box that paths lead round while it carves, from the next frame on at the latest. It stands for the
// colliders on its object and below, which don't count: while it doesn't carve, paths lead through them.
class NavigationObstacle : public Component {
 public:
  Vector3 center;
  Vector3 size = Vector3::One();
  bool carving = false;
  // It carves nothing from when it moves until it has stood for half a second.
  bool carveOnlyStationary = true;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override {
    if (carveOnlyStationary) Watch();  // else its place matters only when its hole is asked for
  }

 private:
  friend class Navigation;

  // Notes whether it has moved.
  void Watch();
  std::optional<Shape> Hole();

  std::optional<Shape> place_;  // where it was last seen to move to, by more than a little
  std::optional<Shape> seen_;   // where it was at the last look
  double stillFrom_ = 0;        // game time
};

}  // namespace engine
