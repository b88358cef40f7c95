#pragma once

#include "screens/options/ItemOptionElement.h"

namespace engine {
class Slider;
}

namespace Morvik {

// An option that is a level. The first label below it shows the whole part of the value.
class ItemOptionSlider : public ItemOptionElement {
 public:
  // [min, max, value, OptionType]
  void Initialize(const Params& parameters) override;
  void Init(float min, float max, float value, OptionType option);
  float GetValue() override;
  void SetValue(float value) override;
  void OnValueChange() override;

 private:
  void RefreshLabel();

  Link<engine::Slider> slider_;
};

}  // namespace Morvik
