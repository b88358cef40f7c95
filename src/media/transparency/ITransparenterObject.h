#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

// Scenery that gets out of the camera's way.
class ITransparenterObject : public virtual engine::Interface {
 public:
  virtual bool Visible() = 0;
  virtual void SetVisible(bool visible) = 0;
};

}  // namespace Morvik
