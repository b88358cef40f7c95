#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace engine {
class AnimatorController;
}

namespace Morvik {

class Settings;

// What is shown of a weapon, and its stats.
class IWeaponData : public virtual engine::Interface {
 public:
  virtual std::string Name() = 0;
  // For the unit that holds it.
  virtual engine::AnimatorController* AnimatorController() = 0;
  virtual Morvik::Settings* Settings() = 0;
  virtual std::string Icon() = 0;
};

}  // namespace Morvik
