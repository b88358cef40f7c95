#pragma once

#include <cstdint>
#include <vector>

#include "screens/options/ItemOptionElement.h"

namespace engine {
class Dropdown;
}

namespace Morvik {

// An option that is one of several choices; its value is the index.
class ItemOptionDropdown : public ItemOptionElement {
 public:
  // [std::vector<Value> of the choices, index, OptionType]
  void Initialize(const Params& parameters) override;
  void Init(const std::vector<Value>& values, int32_t index, OptionType option);
  float GetValue() override;
  // One beyond the choices is ignored.
  void SetValue(float value) override;
  void OnValueChange() override;

 private:
  void LabelItem();

  Link<engine::Dropdown> dropdown_;
};

}  // namespace Morvik
