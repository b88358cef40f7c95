/*
 * Shows or hides one label according to whether a BattleInformation message carries a text. Other
 * messages go no further than Window, and the start of the window is only logged.
 */
#include "screens/hud/WindowBattleInformation.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void WindowBattleInformation::Init() {
  Window::Init();
  engine::Log::Info(Description() + " Init", this);
}

void WindowBattleInformation::WhenStarted() {
  Window::WhenStarted();
  engine::Log::Info(Description() + " Start", this);
}

void WindowBattleInformation::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message != Message::BattleInformation) return;
  // Asked before Get, so a message without a string only hides the label and leaves its old text
  // in place.
  const bool hasText = parameters.Count<std::string>() > 0;
  ExtensionMethods::SafeSetGOstate(label, hasText);
  if (hasText) ExtensionMethods::SafeSetText(label, parameters.Get<std::string>());
}

void WindowBattleInformation::Describe(engine::Type& type) {
  type.Field("label", &WindowBattleInformation::label);
}
ENGINE_TYPE(WindowBattleInformation)

}  // namespace Morvik
