#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/references/IEntity.h"
#include "engine/objects/Value.h"

namespace Morvik {

class Clamper;
enum class OptionType : int32_t;
enum class OptionsGroupType : int32_t;

// An option of the device, as the settings page shows it.
class IOptionEntity : public virtual IEntity {
 public:
  virtual void NewOption(int32_t id, OptionType type, OptionsGroupType groupType,
                         const std::vector<engine::Value>& values, Clamper* value) = 0;
  // Finds the choices and bounds that this device offers.
  virtual void FillValues() = 0;
  // From and to the device's preferences.
  virtual void Load() = 0;
  virtual void Save() = 0;
  // Since the settings page last looked at it.
  virtual bool IsChanged() = 0;
  virtual void SetIsChanged(bool changed) = 0;
  virtual OptionsGroupType GroupType() = 0;
  virtual std::string Title() = 0;
  virtual void SetTitle(const std::string& title) = 0;
  // The chosen one of the choices; without choices the number, a float.
  virtual engine::Value GetValue() = 0;
  virtual OptionType Type() = 0;
  virtual void SetType(OptionType type) = 0;
  // The choices; empty for a plain number.
  virtual std::vector<engine::Value>& Values() = 0;
  virtual void SetValues(const std::vector<engine::Value>& values) = 0;
  // A level, 0 or 1, or an index into the choices.
  virtual Clamper* Value() = 0;
  virtual void SetValue(Clamper* value) = 0;
};

}  // namespace Morvik
