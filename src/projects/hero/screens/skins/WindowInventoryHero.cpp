/*
 * Swaps between two sets of elements, one for landscape and one for portrait. AfterShow picks the
 * set from the current orientation, and Reaction switches it while the window is on screen.
 */
#include "projects/hero/screens/skins/WindowInventoryHero.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "projects/hero/screens/HeroScreens.h"

namespace Morvik {

// Orientation messages are ignored off screen, so each showing must read the orientation afresh.
void WindowInventoryHero::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  UpdateOrientation(HeroScreens::IsLandscape());
}

void WindowInventoryHero::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::ChangeOrientation && onScreen) UpdateOrientation(parameters.Get<bool>());
}

// Exactly one set is meant to be active: true turns hElements on and vElements off, false does the
// reverse.
void WindowInventoryHero::UpdateOrientation(bool isLandscape) {
  ExtensionMethods::SafeSetGOstate(hElements, isLandscape);
  ExtensionMethods::SafeSetGOstate(vElements, !isLandscape);
}

void WindowInventoryHero::Describe(engine::Type& type) {
  type.Field("vElements", &WindowInventoryHero::vElements);
  type.Field("hElements", &WindowInventoryHero::hElements);
}
ENGINE_TYPE(WindowInventoryHero)

}  // namespace Morvik
