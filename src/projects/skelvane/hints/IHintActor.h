#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

class IActor;
class IPlayer;

// The part of a unit that tells hint processors of its coming. Only the local player's unit keeps it.
class IHintActor : public virtual engine::Interface {
 public:
  virtual void SetActor(IPlayer* player, IActor* actor) = 0;
  // Both act on its scene object.
  virtual void Disable() = 0;
  virtual void DestroySelf() = 0;
};

}  // namespace Morvik
