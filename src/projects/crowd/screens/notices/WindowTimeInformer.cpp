#include "projects/crowd/screens/notices/WindowTimeInformer.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/pages/Page.h"

namespace Morvik::CROWD {

void WindowTimeInformer::Reaction(Message message, const Params& parameters) {
  const bool isForIt = message == Message::SetPage && CheckPage(parameters.Get<Page>());
  if (isForIt && parameters.Get<std::string>().empty()) return Show(false);
  const bool wasOpen = onScreen;
  Window::Reaction(message, parameters);
  if (!isForIt || !onScreen) return;
  // Who has begun a sound already names none.
  if (parameters.Count<int32_t>() > 1) PlaySound(parameters.Get<int32_t>(1));
  if (wasOpen) AfterShow(parameters);
}

void WindowTimeInformer::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  constexpr float atOnce = 1;  // second
  const std::string text = ExtensionMethods::Translate(parameters.Get<std::string>());
  std::string shown = text;
  if (parameters.Get<Page>() == Page::Congratulation) {
    const float now = engine::Client::Current().clock.Now();
    if (!pickup_.empty() && pickup_ != text && now < pickedAt_ + atOnce) shown = pickup_ + "\n" + text;
    pickup_ = text;
    pickedAt_ = now;
  }
  ExtensionMethods::SafeSetText(informerText, shown);
  ExtensionMethods::SafeSetColor(informerText, parameters.Get<engine::Color>());
  const int32_t seconds = parameters.Get<int32_t>();
  Close(static_cast<float>(seconds < 1 ? showTimeByDefault : seconds));
}

void WindowTimeInformer::Describe(engine::Type& type) {
  type.Field("informerText", &WindowTimeInformer::informerText);
  type.Field("showTimeByDefault", &WindowTimeInformer::showTimeByDefault);
}
ENGINE_TYPE(WindowTimeInformer)

}  // namespace Morvik::CROWD
