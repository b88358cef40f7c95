#pragma once

#include "combat/scenery/ObjectRotation.h"
#include "engine/maths/Rect.h"

namespace Morvik {

// Stops spinning under a finger, and lets that turn the object.
class ObjectRotationByInput : public ObjectRotation {
 public:
  float rotationSpeed = 5;
  engine::Rect rectInput;  // the pixels in which a finger counts: from its start on, the upper half

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
};

}  // namespace Morvik
