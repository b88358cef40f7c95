/*
 * Reads the numbers from the current game at each opening and writes them into one of two
 * translated sentences. Without such a game the text stays as it was.
 */
#include "projects/minor/wendrake/screens/WindowResultRescue.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/minor/wendrake/road/GameControllerResque.h"

namespace Morvik::UI::RESQUE {

void WindowResultRescue::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  const auto* game = OptionalServices::GameManager<WENDRAKE::GameControllerResque>();
  if (!game) return;
  const auto home = static_cast<int32_t>(game->currentUnits.size());
  // Only more units than counts take the sentence with a rest: with counts of 5, 7 units choose
  // "wendrake_won_rest", 5 or fewer "wendrake_won_text".
  const char* key = home > game->counts ? "wendrake_won_rest" : "wendrake_won_text";
  ExtensionMethods::SafeSetText(textHerd,
                                engine::Text::Format(ExtensionMethods::Translate(key), home, game->counts));
}

void WindowResultRescue::Describe(engine::Type& type) {
  type.Field("textHerd", &WindowResultRescue::textHerd);
}
ENGINE_TYPE(WindowResultRescue)

}  // namespace Morvik::UI::RESQUE
