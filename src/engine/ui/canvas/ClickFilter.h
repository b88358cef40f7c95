#pragma once

#include "engine/objects/Object.h"

namespace engine {

class Transform;

// A component that may refuse the clicks on its object and on all below it. A refused click reaches nobody.
class ClickFilter : public virtual Interface {
 public:
  virtual bool TakesClicks() const = 0;

  // Whether all filters there and above let a click pass.
  static bool PassAt(const Transform* place);
};

}  // namespace engine
