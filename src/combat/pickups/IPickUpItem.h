#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

class IUnitController;

// Something that lies in the level until a unit takes it.
class IPickUpItem : public virtual engine::Interface {
 public:
  // It is held from now on; it lies again.
  virtual void PickUp() = 0;
  virtual void Drop() = 0;
  // Whether the unit took it.
  virtual bool Interact(IUnitController* unit) = 0;
};

}  // namespace Morvik
