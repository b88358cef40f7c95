#pragma once

#include <cstdint>
#include <string>

#include "core/messages/ISender.h"

namespace engine {
class Transform;
}

namespace Morvik {

// Something that the player of a shooter looks at and uses.
class IInteractiveBehaviour : public virtual ISender {
 public:
  virtual std::string Name() = 0;
  virtual engine::Transform* Transform() = 0;
  virtual bool Interactable() = 0;
  virtual void SetInteractable(bool interactable) = 0;
  virtual void Use(int32_t playerId) = 0;
  virtual void SetHighlighted(bool highlighted) = 0;
};

}  // namespace Morvik
