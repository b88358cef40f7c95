/*
 * Fills a pursuit page from the dictionary it is shown with: won or lost, a tip for the loser and
 * how much was done. Shown without one, it leaves its texts as they are. The again button passes
 * through Close too, which asks for the hangar while the page is on screen.
 */
#include "projects/traffic/screens/run/WindowPursuit.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowPursuit::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(againButton, this, &WindowPursuit::OnAgainClick);
}

void WindowPursuit::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  auto* result = parameters.Get<engine::Dictionary>();
  if (!result) return;
  const bool hasWon = result->Get<std::string>("result") == "win";
  ExtensionMethods::SafeSetText(title, ExtensionMethods::Translate(hasWon ? "pursuit_won" : "pursuit_lost"));
  ExtensionMethods::SafeSetGOstate(tip, !hasWon);
  // The number is written unscaled and without decimals, so "progress" has to come as 0 to 100.
  ExtensionMethods::SafeSetText(wrecks, engine::Text::Fixed(result->Get<float>("progress"), 0) + "%");
}

void WindowPursuit::Close(float, const Params&) {
  if (onScreen) ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base});
}

void WindowPursuit::OnAgainClick() {
  // The request for the hangar goes out ahead of the one for the battle.
  Close();
  ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle);
}

void WindowPursuit::Describe(engine::Type& type) {
  type.Field("title", &WindowPursuit::title);
  type.Field("wrecks", &WindowPursuit::wrecks);
  type.Field("tip", &WindowPursuit::tip);
  type.Field("againButton", &WindowPursuit::againButton);
}
ENGINE_TYPE(WindowPursuit)

}  // namespace Morvik
