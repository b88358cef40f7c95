#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

// Something that the update service calls in every frame.
class IUpdatable : public virtual engine::Interface {
 public:
  // Enter and leave the list of the update service.
  virtual void AddToManager() = 0;
  virtual void RemoveFromManager() = 0;
  // Game time since the last frame, in seconds.
  virtual void Upd(float deltaTime) = 0;
};

}  // namespace Morvik
