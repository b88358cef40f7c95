#pragma once

#include <vector>

#include "core/services/IStatic.h"

namespace Morvik {

class IAimingTarget;

// Lists the targets of the aim assist.
class IAimer : public virtual IStatic {
 public:
  virtual std::vector<Ref<IAimingTarget>>& Targets() = 0;
  virtual void AddTarget(IAimingTarget* target) = 0;
  virtual void RemoveTarget(IAimingTarget* target) = 0;
};

}  // namespace Morvik
