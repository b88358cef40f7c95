#pragma once

#include <cstdint>

#include "core/messages/ISender.h"
#include "ui/lists/IUIItem.h"

namespace Morvik {

enum class OptionType : int32_t;

// The control in a row of the settings page. Every value is a float: a level, 0 or 1, or an index.
class IItemOptionElement : public virtual IUIItem, public virtual ISender {
 public:
  virtual float GetValue() = 0;
  virtual void SetValue(float value) = 0;
  // For the control's event: sends OptionChanged [value, type].
  virtual void OnValueChange() = 0;
  virtual OptionType Type() = 0;
  virtual void SetType(OptionType type) = 0;
};

}  // namespace Morvik
