/*
 * Fills the crash window with the accident that the game controller holds.
 */
#include "projects/minor/pellock/screens/WindowFailPellock.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/minor/pellock/town/GameControllerPellock.h"

namespace Morvik::UI::PELLOCK {

void WindowFailPellock::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // Read at each showing, since every crash may have another cause. The stored text is a key to
  // translate; without a controller the label stays as it was.
  if (const auto* game = OptionalServices::GameManager<Morvik::PELLOCK::GameControllerPellock>())
    ExtensionMethods::SafeSetText(textAccident, ExtensionMethods::Translate(game->accident));
}

void WindowFailPellock::Describe(engine::Type& type) {
  type.Field("textAccident", &WindowFailPellock::textAccident);
}
ENGINE_TYPE(WindowFailPellock)

}  // namespace Morvik::UI::PELLOCK
