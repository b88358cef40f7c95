#pragma once

#include <string>

#include "screens/options/ItemOptionElement.h"

namespace Morvik {

// An option that is only read: a text, with the value 0.
class ItemOptionTextbox : public ItemOptionElement {
 public:
  // [text, OptionType]
  void Initialize(const Params& parameters) override;
  void Init(const std::string& text, OptionType option);
  float GetValue() override { return 0; }
  void SetValue(float) override {}
  void SetText(const std::string& text);
};

}  // namespace Morvik
