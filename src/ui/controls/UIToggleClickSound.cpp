/*
 * Remembers in `on` the value last reported and plays the sound only on a step from false to true,
 * so a repeated true is silent. At the start `on` comes from its field and isn't read from the
 * toggle.
 */
#include "ui/controls/UIToggleClickSound.h"

#include "engine/objects/Type.h"
#include "engine/ui/widgets/Toggle.h"
#include "ui/pages/UIBase.h"

namespace Morvik {

engine::Toggle* UIToggleClickSound::CurrentToggle() {
  if (!button) button = object->Get<engine::Toggle>();
  return button;
}

void UIToggleClickSound::WhenStarted() {
  if (CurrentToggle()) button->changed.Add(this, &UIToggleClickSound::OnChange);
}

void UIToggleClickSound::OnChange(bool value) {
  if (value && !on) UIBase::PlaySound(soundOnButtonClick);
  on = value;
}

void UIToggleClickSound::Describe(engine::Type& type) {
  type.Field("soundOnButtonClick", &UIToggleClickSound::soundOnButtonClick);
  type.Field("on", &UIToggleClickSound::on);
  type.Field("button", &UIToggleClickSound::button);
}
ENGINE_TYPE(UIToggleClickSound)

}  // namespace Morvik
