#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace Morvik {

class Clamper;
class Settings;
enum class SettingName : int32_t;

// Something that has stats: a unit, a weapon, a hideout.
class ISettingsContainer : public virtual engine::Interface {
 public:
  // The stat itself; for a missing one a new zero, which is kept nowhere.
  virtual Clamper* GetSetting(SettingName name) = 0;
  virtual Settings* GetSettings() = 0;
  // Takes a copy; none is ignored.
  virtual void SetSettings(Settings* settings) = 0;
};

}  // namespace Morvik
