#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Object.h"

namespace engine {
class Rectangle;
}

namespace Morvik {

// An element of the UI at which the tutorial may point.
class IItemTutorial : public virtual engine::Interface {
 public:
  virtual std::string Id() = 0;
  virtual engine::Rectangle* RectTransform() = 0;
  // Draws it above the tutorial's panel, and back in its own place.
  virtual void SetCanvas(int32_t sortingLayerId, int32_t order) = 0;
  virtual void ResetCanvas() = 0;
};

}  // namespace Morvik
