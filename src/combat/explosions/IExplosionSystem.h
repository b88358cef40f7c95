#pragma once

#include "core/services/IStatic.h"

namespace Morvik {

// Carries blasts to all that they reach.
class IExplosionSystem : public virtual IStatic {
 public:
  // [point, stats with a Radius, performer, team]; -1 for no performer and no team.
  virtual void Explosion(const Params& parameters) = 0;
};

}  // namespace Morvik
