/*
 * Listens to the slider from creation on and passes its value on as the only parameter of
 * `message`. Without a slider it stays silent.
 */
#include "ui/controls/UISlider.h"

#include "engine/objects/Type.h"
#include "engine/ui/widgets/Slider.h"

namespace Morvik {

void UISlider::WhenCreated() {
  UIBase::WhenCreated();
  if (!slider) return;
  slider->changed.Add(this,
                      [this](float value) { ExtensionsBase::Reaction(StaticType::UI, message, {value}); });
}

void UISlider::Describe(engine::Type& type) {
  type.Field("message", &UISlider::message);
  type.Field("slider", &UISlider::slider);
}
ENGINE_TYPE(UISlider)

}  // namespace Morvik
