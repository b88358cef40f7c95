/*
 * Lets a caller switch an object's highlight without knowing how it looks.
 */
#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

class IHighlightableObject : public virtual engine::Interface {
 public:
  virtual void SetHighlighted(bool highlighted) = 0;
};

}  // namespace Morvik
