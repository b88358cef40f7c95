#pragma once

#include <cstdint>

#include "core/messages/ISubscriber.h"

namespace Morvik {

// Shows the weapon of another client's unit.
class IWeaponSync : public virtual ISubscriber {
 public:
  // It fires: only the flash and the sound.
  virtual void Attack() = 0;
  // By its id in the catalogue.
  virtual void SetWeaponId(int32_t id) = 0;
};

}  // namespace Morvik
