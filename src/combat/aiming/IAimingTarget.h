#pragma once

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"

namespace engine {
class Transform;
}

namespace Morvik {

// A point at which the aim assist may aim.
class IAimingTarget : public virtual engine::Interface {
 public:
  // It is destroyed, or its unit has died.
  virtual engine::Event<>& OnDestroyEvent() = 0;
  virtual engine::Transform* Transform() = 0;
  // Raises the event.
  virtual void Send() = 0;
};

}  // namespace Morvik
