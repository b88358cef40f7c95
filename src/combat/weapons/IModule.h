#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

enum class ModuleSlot : int32_t;

// A part of a weapon's model that hands can take out.
class IModule : public virtual engine::Interface {
 public:
  virtual ModuleSlot Slot() = 0;
  // The part itself.
  virtual engine::Transform* CurrentTransform() = 0;
  // The point of the hand comes to the part before it takes it.
  virtual bool MovePointToModule() = 0;
  // The local place that this point takes then; may be none.
  virtual engine::Transform* HandPointPattern() = 0;
  // With none, back into the weapon. A part that was falling stops.
  virtual void PutIntoPoint(engine::Transform* point) = 0;
};

}  // namespace Morvik
