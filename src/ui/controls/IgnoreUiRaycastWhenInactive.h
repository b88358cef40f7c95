#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Pointer.h"

namespace engine {
class Camera;
}

namespace Morvik {

// Lets pointers through while its object isn't active.
class IgnoreUiRaycastWhenInactive : public engine::Component, public engine::PointerFilter {
 public:
  bool IsRaycastLocationValid(const engine::Vector2& /*screenPoint*/, engine::Camera* /*eventCamera*/) const {
    return object->IsActive();
  }
  bool CatchesPointer(const engine::Vector2& screen) override {
    return IsRaycastLocationValid(screen, nullptr);
  }
};

}  // namespace Morvik
