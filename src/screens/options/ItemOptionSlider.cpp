/*
 * Keeps an engine slider and its number label in step for one option. Initialize unpacks the
 * parameters for Init, which finds the slider, gives it its range before its value, and connects
 * the option last. SetValue and OnValueChange both end in RefreshLabel, so the label follows a
 * change from either side.
 */
#include "screens/options/ItemOptionSlider.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Slider.h"

namespace Morvik {

void ItemOptionSlider::Initialize(const Params& parameters) {
  Init(parameters.Get<float>(0), parameters.Get<float>(1), parameters.Get<float>(2),
       parameters.Get<OptionType>());
}

void ItemOptionSlider::Init(float min, float max, float value, OptionType option) {
  slider_ = object->Get<engine::Slider>();
  if (slider_) {
    slider_->SetMin(min);
    slider_->SetMax(max);
  }
  SetValue(value);
  Connect(option);
}

float ItemOptionSlider::GetValue() { return slider_ ? slider_->Value() : NoValue("Slider"); }

void ItemOptionSlider::SetValue(float value) {
  if (slider_) slider_->SetValue(value);
  RefreshLabel();
}

void ItemOptionSlider::OnValueChange() {
  ItemOptionElement::OnValueChange();
  RefreshLabel();
}

void ItemOptionSlider::RefreshLabel() {
  if (!slider_) return;
  // The number is read back from the slider and not taken from the caller, so the label shows what
  // the slider really holds.
  ExtensionMethods::SafeSetText(object->GetBelow<engine::TextGraphic>(true),
                                engine::ToText(engine::Maths::ToInt32(slider_->Value())));
}

ENGINE_TYPE(ItemOptionSlider)

}  // namespace Morvik
