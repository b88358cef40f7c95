#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Object.h"

namespace engine {
class Sprite;
}

namespace Morvik {

enum class DraggableObjectType : int32_t;

class IDraggableObject : public virtual engine::Interface {
 public:
  virtual std::string Icon() = 0;
  // What is shown under the finger; with none, the last picture stays.
  virtual engine::Sprite* Sprite() = 0;
  // Targets accept by it.
  virtual DraggableObjectType Type() = 0;
  // Its own beginning of a drag, which ends with handing itself to the service.
  virtual void OnStartDragObject() = 0;
  // It has been dropped on a target.
  virtual void OnEndDragObject() = 0;
};

}  // namespace Morvik
