#pragma once

#include "core/messages/ISender.h"
#include "core/messages/ISubscriber.h"

namespace Morvik {

// Tells a unit's health bar how the unit is doing: Hit [its hit points, a Clamper] and Respawn.
class IDamageHandler : public virtual ISender, public virtual ISubscriber {
 public:
  std::string Description() override = 0;
  void SetDescription(const std::string& description) override = 0;
};

}  // namespace Morvik
