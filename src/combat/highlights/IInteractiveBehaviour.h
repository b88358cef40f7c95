#pragma once

#include <cstdint>
#include <string>

#include "core/messages/ISender.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

// Something in a shooter that is used with one press. Its subscribers are its reactors.
class IInteractiveBehaviour : public virtual ISender {
 public:
  virtual std::string Name() = 0;
  virtual engine::Transform* Transform() = 0;
  // Only then the container knows it.
  virtual bool Interactable() = 0;
  virtual void SetInteractable(bool interactable) = 0;
  virtual void Use(int32_t playerId) = 0;
  virtual void SetHighlighted(bool highlighted) = 0;
};

}  // namespace Morvik
