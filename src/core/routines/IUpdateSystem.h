#pragma once

#include "core/services/IStatic.h"

namespace Morvik {

class IUpdatable;

// Calls registered objects in every frame, in the order of their addition.
class IUpdateSystem : public virtual IStatic {
 public:
  // Who is added twice is called twice a frame; a removal takes out the first place.
  virtual void AddUpdatable(IUpdatable* updatable) = 0;
  virtual void RemoveUpdatable(IUpdatable* updatable) = 0;
};

}  // namespace Morvik
