#pragma once

#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace Morvik {

// Carries the camera from board to board. How it looks down on them is up to the content.
class CameraSystemPlimsk : public engine::Component {
 public:
  void SetPosition(const engine::Vector3& position);
};

}  // namespace Morvik
