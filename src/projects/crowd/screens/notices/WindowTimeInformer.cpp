/*
 * Shows one coloured text for a limited time and can play a sound with it. Reaction sorts out
 * requests without a text, lets the base window open, then starts the sound and refills a window
 * that was already open.
 */
#include "projects/crowd/screens/notices/WindowTimeInformer.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik::CROWD {

void WindowTimeInformer::Reaction(Message message, const Params& parameters) {
  const bool isForIt = message == Message::SetPage && CheckPage(parameters.Get<Page>());
  if (isForIt && parameters.Get<std::string>().empty()) return Show(false);
  const bool wasOpen = onScreen;
  Window::Reaction(message, parameters);
  // Past this point the window is on screen, so a request that did not open it makes no sound.
  if (!isForIt || !onScreen) return;
  // Who has begun a sound already names none.
  if (parameters.Count<int32_t>() > 1) PlaySound(parameters.Get<int32_t>(1));
  if (wasOpen) AfterShow(parameters);
}

void WindowTimeInformer::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  ExtensionMethods::SafeSetText(informerText, ExtensionMethods::Translate(parameters.Get<std::string>()));
  ExtensionMethods::SafeSetColor(informerText, parameters.Get<engine::Color>());
  const int32_t seconds = parameters.Get<int32_t>();
  // Times below one second use the default.
  Close(static_cast<float>(seconds < 1 ? showTimeByDefault : seconds));
}

void WindowTimeInformer::Describe(engine::Type& type) {
  type.Field("informerText", &WindowTimeInformer::informerText);
  type.Field("showTimeByDefault", &WindowTimeInformer::showTimeByDefault);
}
ENGINE_TYPE(WindowTimeInformer)

}  // namespace Morvik::CROWD
