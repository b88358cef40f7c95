#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

class ReferenceAbility;
class Settings;

// An ability or item as one unit holds it in a match.
class IAbilityInBattle : public virtual engine::Interface {
 public:
  virtual ReferenceAbility* Ability() = 0;
  virtual void SetAbility(ReferenceAbility* ability) = 0;
  // The result of the last check of whether it can be used.
  virtual bool Available() = 0;
  virtual void SetAvailable(bool available) = 0;
  // From a use until the cooldown of its logic is over.
  virtual bool OnCooldown() = 0;
  virtual void SetOnCooldown(bool onCooldown) = 0;
  // The unit's own copy of the stats of one grade.
  virtual Morvik::Settings* Settings() = 0;
  virtual void SetSettings(Morvik::Settings* settings) = 0;
};

}  // namespace Morvik
