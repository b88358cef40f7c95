#pragma once

#include <cstdint>

#include "core/services/IStatic.h"
#include "engine/objects/Map.h"

namespace Morvik {

class IOptionEntity;
enum class OptionType : int32_t;
enum class OptionsGroupType : int32_t;

// Options as messages carry them.
using OptionMap = engine::Map<OptionType, Ref<IOptionEntity>>;

// Keeps the options of the device.
class IOptions : public virtual IStatic {
 public:
  // Sends OptionApply [type, value] for each option of the group.
  virtual void RequestOptions(OptionsGroupType group) = 0;
  // 0 when there is no such option.
  virtual float GetValue(OptionType type) = 0;
};

}  // namespace Morvik
