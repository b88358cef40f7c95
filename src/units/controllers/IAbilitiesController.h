#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Object.h"
#include "engine/scene/Routine.h"

namespace Morvik {

class IBonusApplier;
class ReferenceAbility;
class Settings;
enum class AbilityMode : int32_t;

// The abilities and items of a unit in a match.
class IAbilitiesController : public virtual engine::Interface {
 public:
  virtual IBonusApplier* BonusApplier() = 0;
  virtual bool IsBusy() = 0;
  // Whether it has the ability, and the ability's record.
  virtual bool AbilityIsAvailable(const std::string& id, ReferenceAbility*& ability) = 0;
  // Shows or hides the model of an item.
  virtual void ActivateItem(const std::string& id, bool activate) = 0;
  virtual void AddAbility(const std::string& id, ReferenceAbility* reference, int32_t grade) = 0;
  // Starts the routine, and remembers it under the ability's id.
  virtual void AddAbilityCoroutine(const std::string& id, Routine routine) = 0;
  virtual Settings* GetAbilitySettings(const std::string& id) = 0;
  virtual bool HasAbilityInBattle(const std::string& id) = 0;
  virtual void RemoveAbility(const std::string& id) = 0;
  // Here, and with word to the other clients.
  virtual void UseAbilityHost(ReferenceAbility* ability, AbilityMode mode) = 0;
};

}  // namespace Morvik
