#pragma once

#include "units/models/IModel.h"

namespace engine {
class Animator;
}  // namespace engine

namespace Morvik {

class IModulesController;

// The model of a weapon, with its moving parts.
class IWeaponModel : public virtual IModel {
 public:
  // Its own; may be none.
  virtual engine::Animator* Animator() = 0;
  virtual IModulesController* ModulesController() = 0;
};

}  // namespace Morvik
