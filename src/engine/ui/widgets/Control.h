#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Something that a player operates. One that isn't interactable takes the player's presses and does nothing;
// a disabled one leaves them to what stands above it. Code may write its value in either case.
class Control : public Component {
 public:
  bool interactable = true;

  static void Describe(engine::Type& type);
};

}  // namespace engine
