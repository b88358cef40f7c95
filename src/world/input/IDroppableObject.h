#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

class IDraggableObject;

// A target on which dragged objects are dropped.
class IDroppableObject : public virtual engine::Interface {
 public:
  virtual void OnDropObject(IDraggableObject* draggableObject) = 0;
};

}  // namespace Morvik
