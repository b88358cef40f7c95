/*
 * Reports a button on the screen to the input service as Down, Press and Up. Pointer events set
 * and clear pressed_, and EachFrame repeats Press while it is set. Each of the three has its own
 * flag.
 */
#include "ui/controls/UIButtonInput.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/PointerEvents.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

void UIButtonInput::Init() {
  UIButtonBase::Init();
  if (!trigger) trigger = ExtensionMethods::GetOrAdd<engine::PointerEvents>(object);
  // The trigger is added even outside play, but its listeners only during play.
  if (!IsPlaying()) return;
  trigger->down.Add(this, [this](const engine::Pointer&) { OnDown(); });
  trigger->up.Add(this, [this](const engine::Pointer&) { OnUp(); });
}

void UIButtonInput::OnDown() {
  // Set even when sendDowm is off, because Press and Up depend on it.
  pressed_ = true;
  if (sendDowm) Send(ButtonMode::Down);
}

// Clears pressed_ as it reads it, so a release followed by hiding the button sends one Up, not
// two.
void UIButtonInput::OnUp() {
  // A finger that was pressed elsewhere and is lifted over the button is heard too.
  if (std::exchange(pressed_, false) && sendUp) Send(ButtonMode::Up);
}

void UIButtonInput::EachFrame() {
  UIButtonBase::EachFrame();
  if (pressed_ && sendPress) Send(ButtonMode::Press);
}

void UIButtonInput::Send(ButtonMode mode) {
  ExtensionsBase::Event(StaticType::Input, Message::Button, {buttonKey, mode});
}

void UIButtonInput::Describe(engine::Type& type) {
  type.Field("buttonKey", &UIButtonInput::buttonKey);
  type.Field("trigger", &UIButtonInput::trigger);
  type.Field("sendDowm", &UIButtonInput::sendDowm);
  type.Field("sendPress", &UIButtonInput::sendPress);
  type.Field("sendUp", &UIButtonInput::sendUp);
}
ENGINE_TYPE(UIButtonInput)

}  // namespace Morvik
