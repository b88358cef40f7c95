#pragma once

#include "screens/options/ItemOptionElement.h"

namespace engine {
class Toggle;
}

namespace Morvik {

// An option that is on or off.
class ItemOptionToggle : public ItemOptionElement {
 public:
  // [on, OptionType]
  void Initialize(const Params& parameters) override;
  void Init(bool on, OptionType option);
  float GetValue() override;
  void SetValue(float value) override;

 private:
  Link<engine::Toggle> toggle_;
};

}  // namespace Morvik
