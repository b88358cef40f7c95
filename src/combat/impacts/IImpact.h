#pragma once

#include "engine/objects/Object.h"
#include "engine/objects/Params.h"

namespace Morvik {

// A change of stats: once, over and over, or for a time.
class IImpact : public virtual engine::Interface {
 public:
  // [the stats that it changes; a component that runs it, where it takes time]
  virtual void Begin(const Params& parameters) = 0;
  virtual void Apply() = 0;
  virtual void End() = 0;
};

}  // namespace Morvik
