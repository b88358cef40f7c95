/*
 * Adds sounds to a button by listening to its clicks and to the refusals of its Feedback. The
 * click listener has to join after UIButtonBase::Init, which clears the button's list.
 */
#include "ui/controls/UIButtonClickSound.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Feedback.h"
#include "media/sound/SoundGetter.h"
#include "ui/controls/UIButtonBase.h"

namespace Morvik {

engine::Button* UIButtonClickSound::CurrentButton() {
  if (!button) button = object->Get<engine::Button>();
  return button;
}

void UIButtonClickSound::WhenStarted() {
  // Also fills the button field, which the lines below use directly.
  if (!CurrentButton()) return;
  button->clicked.Add(this, &UIButtonClickSound::PlaySound);
  // An action would click once more after the press, and not at all where its page is open already.
  if (auto* action = button->object->Get<UIButtonBase>()) action->soundOnButtonClick = -1;
  // Without a Feedback on the button's object, a refused press gets no sound from here.
  if (auto* feedback = button->object->Get<engine::Feedback>())
    feedback->refused.Add(this, &UIButtonClickSound::PlayRefusal);
}

void UIButtonClickSound::PlaySound() {
  // A negative number plays the event; the call below then passes that same number on, which
  // stands for no sound.
  if (soundOnButtonClick < 0) ExtensionMethods::SafePlay(soundEvent, {});
  UIBase::PlaySound(soundOnButtonClick);
}

void UIButtonClickSound::PlayRefusal() {
  constexpr int32_t refusal = 908;
  UIBase::PlaySound(refusal);
}

void UIButtonClickSound::Describe(engine::Type& type) {
  type.Field("soundOnButtonClick", &UIButtonClickSound::soundOnButtonClick);
  type.Field("soundEvent", &UIButtonClickSound::soundEvent);
  type.Field("button", &UIButtonClickSound::button);
}
ENGINE_TYPE(UIButtonClickSound)

}  // namespace Morvik
