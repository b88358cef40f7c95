#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace engine {

class Transform;

// A component that may refuse the clicks on its object and on all below it. A refused click reaches nobody.
class ClickFilter : public virtual Interface {
 public:
  virtual bool TakesClicks() const = 0;
  // Whether it has been closed after that frame, and not opened again.
  virtual bool HasClosedSince(int64_t frame) const = 0;

  // Whether all filters there and above let a click pass.
  static bool PassAt(const Transform* place);
  // Whether one there or above has been closed since.
  static bool AnyClosedSince(int64_t frame, const Transform* place);
};

}  // namespace engine
