#pragma once

#include "combat/pickups/BuffInteractorType.h"
#include "core/messages/ISender.h"

namespace Morvik {

class IImpact;

// Lets bonuses change the stats of a unit or a weapon.
class IBuffInteractor : public virtual ISender {
 public:
  virtual BuffInteractorType Type() = 0;
  virtual void Interact(IImpact* impact) = 0;
};

}  // namespace Morvik
