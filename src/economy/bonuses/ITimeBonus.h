#pragma once

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"

namespace Morvik {

class Clamper;

// A running bonus as its button sees it.
class ITimeBonus : public virtual engine::Interface {
 public:
  virtual void ResetCounter() = 0;
  // What is left of the cooldown, from 1 to 0.
  virtual engine::Event<float>& OnCooldown() = 0;
  virtual engine::Event<>& OnCooldownComplete() = 0;
  // Seconds, from 0 to its maximum.
  virtual Clamper* CooldownClamper() = 0;
  virtual void SetCooldownClamper(Clamper* cooldown) = 0;
  virtual void ChangeCooldown(float max) = 0;
};

}  // namespace Morvik
