#pragma once

#include <cstdint>
#include <string>

#include "combat/health/ITeam.h"
#include "core/messages/ISender.h"
#include "core/messages/ISubscriber.h"

namespace Morvik {

class ISettingsContainer;
class IWeaponData;

// A weapon in the hands of a unit. It hears the input.
class IWeaponBehaviour : public virtual ISender, public virtual ISubscriber, public virtual ITeam {
 public:
  // Two bases share them.
  std::string Description() override = 0;
  void SetDescription(const std::string& description) override = 0;

  virtual IWeaponData* WeaponData() = 0;
  virtual void SetWeaponData(IWeaponData* data) = 0;
  virtual ISettingsContainer* SettingsContainer() = 0;
  // The number in the network of the unit that fires.
  virtual int32_t PerformerId() = 0;
  virtual void SetPerformerId(int32_t id) = 0;
  // To the messages of its shots.
  virtual void AddSubscriberToWeapon(ISubscriber* subscriber) = 0;
};

}  // namespace Morvik
