/*
 * Lets others ask whether footprints are drawn, and switch them on or off.
 */
#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

// Leaves footprints.
class IStepController : public virtual engine::Interface {
 public:
  virtual bool DrawSteps() = 0;
  virtual void SetDrawSteps(bool draw) = 0;
};

}  // namespace Morvik
