#pragma once

#include "core/messages/ISubscriber.h"

namespace engine {
class SceneObject;
}  // namespace engine

namespace Morvik {

class IWeaponBehaviour;

// The weapons of a shooter's unit.
class IWeaponSwitcher : public virtual ISubscriber {
 public:
  virtual bool IsMine() = 0;
  virtual IWeaponBehaviour* CurrentWeapon() = 0;
  // Takes up a weapon that lay in the world; false when it can't.
  virtual bool GetWeapon(engine::SceneObject* weapon, bool dropCurrent) = 0;
};

}  // namespace Morvik
