#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

enum class Corner : int32_t;

// The places of a map that abilities need.
class ISpecialPointsManager : public virtual engine::Interface {
 public:
  // The marker of a corner; none for Corner::None.
  virtual engine::Transform* GetCornerPoint(Corner corner) = 0;
};

}  // namespace Morvik
