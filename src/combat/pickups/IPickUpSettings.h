#pragma once

#include <string>

#include "combat/impacts/ImpactType.h"
#include "combat/pickups/BuffInteractorType.h"
#include "engine/objects/Object.h"

namespace Morvik {

class Settings;

// What the bonuses of one name do.
class IPickUpSettings : public virtual engine::Interface {
 public:
  virtual std::string Name() = 0;
  virtual ImpactType Type() = 0;
  virtual BuffInteractorType InteractorType() = 0;
  virtual Morvik::Settings* Settings() = 0;
};

}  // namespace Morvik
