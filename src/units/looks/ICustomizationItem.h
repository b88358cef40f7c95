#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace Morvik {

// One of the parts that a region of a character can show.
class ICustomizationItem : public virtual engine::Interface {
 public:
  virtual std::string Name() = 0;
  // Shows or hides it.
  virtual void Activate(bool value) = 0;
};

}  // namespace Morvik
