/*
 * Translates between the float of an option and the bool of an engine toggle. Any value but 0
 * switches it on and it reads back as 1, so 0.5 comes back as 1. Init has to run first, since it
 * finds the toggle that GetValue and SetValue use.
 */
#include "screens/options/ItemOptionToggle.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/widgets/Toggle.h"

namespace Morvik {

void ItemOptionToggle::Initialize(const Params& parameters) {
  Init(parameters.Get<bool>(), parameters.Get<OptionType>());
}

void ItemOptionToggle::Init(bool on, OptionType option) {
  toggle_ = object->Get<engine::Toggle>();
  if (toggle_) toggle_->SetValue(on);
  Connect(option);
}

float ItemOptionToggle::GetValue() {
  if (!toggle_) return NoValue("Toggle");
  return toggle_->Value() ? 1 : 0;
}

void ItemOptionToggle::SetValue(float value) {
  if (toggle_) toggle_->SetValue(value != 0);
}

ENGINE_TYPE(ItemOptionToggle)

}  // namespace Morvik
