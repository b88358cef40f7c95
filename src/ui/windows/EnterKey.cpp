/*
 * Passes a text field's entered event on to a button's clicked event.
 */
#include "ui/windows/EnterKey.h"

#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/TextInput.h"

namespace Morvik {

void EnterKey::Clicks(engine::TextInput* field, engine::Button* button) {
  if (!field || !button) return;
  field->entered.Add(button, [button](const std::string&) {
    // Asked at each Enter, not when wired.
    if (button->interactable) button->clicked();
  });
}

}  // namespace Morvik
