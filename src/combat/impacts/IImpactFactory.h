#pragma once

#include "core/services/IStatic.h"

namespace Morvik {

class IImpact;

class IImpactFactory : public virtual IStatic {
 public:
  // [ImpactType, the change, seconds, count]; none for an unknown type.
  virtual IImpact* CreateImpact(const Params& parameters) = 0;
};

}  // namespace Morvik
