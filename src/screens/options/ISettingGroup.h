#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace Morvik {

enum class OptionsGroupType : int32_t;

// A tab of the settings page.
class ISettingGroup : public virtual engine::Interface {
 public:
  virtual void Show(bool flag) = 0;
  virtual OptionsGroupType Type() = 0;
  virtual void SetType(OptionsGroupType type) = 0;
};

}  // namespace Morvik
