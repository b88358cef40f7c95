/*
 * Maps a value onto a slider and a fill image, either of which may be absent. The counting comes
 * from ValueAnimator, whose Show lands in SetValue.
 */
#include "ui/displays/SliderAnimator.h"

#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/widgets/Slider.h"

namespace Morvik {

float SliderAnimator::Value() const {
  return slider ? slider->Value() : iconFill ? iconFill->FillAmount() : 0;
}

void SliderAnimator::SetValue(float value) {
  if (slider) slider->SetValue(value);
  // With minImageValue 0.08, 0 fills 0.08, 0.5 fills 0.54 and 1 fills 1.
  if (iconFill) iconFill->SetFillAmount(minImageValue + (1 - minImageValue) * value);
}

void SliderAnimator::Describe(engine::Type& type) {
  type.Field("slider", &SliderAnimator::slider);
  type.Field("iconFill", &SliderAnimator::iconFill);
  type.Field("minImageValue", &SliderAnimator::minImageValue);
}
ENGINE_TYPE(SliderAnimator)

}  // namespace Morvik
