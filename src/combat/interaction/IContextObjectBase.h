#pragma once

#include <cstdint>
#include <string>

#include "engine/maths/Color.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Event.h"
#include "engine/objects/Object.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

// Something in the world over which the HUD shows an item. Each class answers what its kind of item reads.
class IContextObjectBase : public virtual engine::Interface {
 public:
  // Where the item stands.
  virtual engine::Vector3 Pos3D() = 0;
  virtual engine::Transform* Point() = 0;
  virtual engine::Color FillColor() = 0;
  virtual engine::Color OwnerColor() = 0;
  virtual engine::Transform* Transform() = 0;
  virtual engine::Event<bool>& OnSetVisible() = 0;
  virtual engine::Event<float>& OnSetProgressLabel() = 0;
  // A team, and what has happened.
  virtual engine::Event<int32_t, const std::string&>& OnTriggered() = 0;
};

}  // namespace Morvik
