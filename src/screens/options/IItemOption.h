/*
 * Sets out what a row of settings must offer whatever control it holds: switching on and off, a
 * value as a float, and the option and group it belongs to.
 */
#pragma once

#include <cstdint>
#include <string>

#include "core/messages/ISender.h"
#include "ui/lists/IUIItem.h"

namespace Morvik {

// Declared with their underlying type, these enums can be used in the signatures without including
// their enumerators.
enum class OptionType : int32_t;
enum class OptionsGroupType : int32_t;

// A row of the settings page.
class IItemOption : public virtual IUIItem, public virtual ISender {
 public:
  virtual void Active(bool enable) = 0;
  virtual float GetOptionValue() = 0;
  virtual void SetOptionValue(float value) = 0;
  virtual OptionsGroupType GroupType() = 0;
  virtual OptionType OptionItemType() = 0;
  virtual std::string Name() = 0;
  virtual void SetName(const std::string& name) = 0;
};

}  // namespace Morvik
