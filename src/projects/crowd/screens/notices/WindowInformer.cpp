/*
 * Shows a notice of up to two lines and an icon, built either from players or from ready texts.
 * Reaction lets the base window handle the request and refills a window that was already open;
 * AfterShow picks the kind of notice and then sets the time after which it closes. Both kinds end
 * in Write, which decides whether a line is visible.
 */
#include "projects/crowd/screens/notices/WindowInformer.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/INamedObject.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "online/players/IPlayerBase.h"

namespace Morvik::CROWD {

namespace {

// A player without INamedObject gets an empty name, and Write hides a label that has no text.
std::string NameOf(IPlayerBase* player) {
  auto* named = As<INamedObject>(player);
  return named ? named->Name() : "";
}

}  // namespace

void WindowInformer::Reaction(Message message, const Params& parameters) {
  // Read before the base call, which may change onScreen; afterwards a fresh opening could not be
  // told from a repeated one.
  const bool wasOpen = onScreen;
  Window::Reaction(message, parameters);
  if (message == Message::SetPage && wasOpen && onScreen && CheckPage(parameters.Get<Page>()))
    AfterShow(parameters);
}

void WindowInformer::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // The first player decides the kind of notice. Without one, the texts, colour and icon flag of
  // the request are used.
  if (auto* victim = parameters.Get<IPlayerBase>(0)) {
    ShowKill(victim, parameters.Get<IPlayerBase>(1));
  } else {
    Write(informerTopText, {parameters.Get<std::string>(0)});
    Write(informerBottomText, {parameters.Get<std::string>(1), parameters.Get<engine::Color>()});
    ExtensionMethods::SafeSetGOstate(informerIcon, parameters.Get<bool>());
  }
  const int32_t seconds = parameters.Get<int32_t>();
  // Zero and negative times fall back to the default: 0 gives 2 seconds with the preset, 5 stays
  // 5.
  Close(static_cast<float>(seconds < 1 ? showTimeByDefault : seconds));
}

// If the killer is the player, the top line keeps its "you kill" caption; another killer puts his
// name there. The top line takes the killer's colour, and a victim who is the player becomes a red
// "you" below. If the player dies without a killer, a single red line remains, without an icon.
void WindowInformer::ShowKill(IPlayerBase* victim, IPlayerBase* killer) {
  const auto translate = [](const char* key) { return ExtensionMethods::Translate(key); };
  const engine::Color red = engine::Color::Red();
  Line top{translate("caption_you_kill")};
  Line bottom{NameOf(victim), victim->Color()};
  bool hasIcon = true;
  if (killer) {
    if (!killer->IsMine()) top.text = NameOf(killer) + " " + translate("caption_kill_to");
    top.color = killer->Color();
    if (victim->IsMine()) bottom = {translate("caption_you"), red};
  } else if (victim->IsMine()) {
    top = {translate("caption_killed"), red};
    bottom = {};
    hasIcon = false;
  }
  Write(informerTopText, top);
  Write(informerBottomText, bottom);
  ExtensionMethods::SafeSetGOstate(informerIcon, hasIcon);
}

void WindowInformer::Write(engine::TextGraphic* label, const Line& line) {
  ExtensionMethods::SafeSetGOstate(label, !line.text.empty());
  ExtensionMethods::SafeSetText(label, ExtensionMethods::Translate(line.text));
  ExtensionMethods::SafeSetColor(label, line.color);
}

void WindowInformer::Describe(engine::Type& type) {
  type.Field("informerIcon", &WindowInformer::informerIcon);
  type.Field("informerTopText", &WindowInformer::informerTopText);
  type.Field("informerBottomText", &WindowInformer::informerBottomText);
  type.Field("showTimeByDefault", &WindowInformer::showTimeByDefault);
}
ENGINE_TYPE(WindowInformer)

}  // namespace Morvik::CROWD
