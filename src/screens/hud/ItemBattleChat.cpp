/*
 * Builds one line of the kill feed from a message's values. Initialize unpacks them for Init,
 * which fills the texts and switches the icons on or off. The names are painted in the colours of
 * their teams, through markup that is put around the text.
 */
#include "screens/hud/ItemBattleChat.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "online/players/PlayerNames.h"

namespace Morvik {

namespace {

std::string Painted(const std::string& text, const engine::Color& color) {
  return ExtensionMethods::FormatString(text, "color:" + ExtensionMethods::ToHex(color));
}

}  // namespace

void ItemBattleChat::Initialize(const Params& parameters) {
  // The team, the sprite and the head shot flag are picked by type alone; just the strings need a
  // number to tell them apart.
  Init(0, parameters.Get<std::string>(), parameters.Get<std::string>(1), parameters.Get<std::string>(2),
       parameters.Get<int32_t>(), parameters.Get<engine::Sprite>(), parameters.Get<bool>());
}

void ItemBattleChat::Init(int32_t, const std::string& performer, const std::string& victim,
                          const std::string& action, int32_t team, engine::Sprite* weapon, bool isHeadShot) {
  ExtensionMethods::SafeSetSprite(weaponIcon, weapon);
  ExtensionMethods::SafeSetGOstate(weaponIcon, weapon != nullptr);
  ExtensionMethods::SafeSetGOstate(headShotIcon, isHeadShot);
  ExtensionMethods::SafeSetText(performerText, Painted(PlayerNames::InMarkup(performer), ColorOf(team)));
  // The words are shown for arrivals and departures alone. For any other action the text is still
  // set, but stays hidden.
  ExtensionMethods::SafeSetGOstate(actionText, action == "label_connected" || action == "label_disconnected");
  ExtensionMethods::SafeSetText(
      actionText, " " + Painted(ExtensionMethods::Translate(action), engine::Color::White()) + " ");
  // The victim gets the other side's colour: 1 for a performer of team 0, and 0 for any other
  // team, even one without a colour of its own.
  ExtensionMethods::SafeSetText(victimText,
                                Painted(PlayerNames::InMarkup(victim), ColorOf(team == 0 ? 1 : 0)));
}

engine::Color ItemBattleChat::ColorOf(int32_t team) const {
  // With two colours, teams -1 and 2 both turn out white. An empty list makes all teams white.
  return team >= 0 && team < std::ssize(colors) ? colors[team] : engine::Color::White();
}

void ItemBattleChat::Describe(engine::Type& type) {
  type.Field("performerText", &ItemBattleChat::performerText);
  type.Field("actionText", &ItemBattleChat::actionText);
  type.Field("victimText", &ItemBattleChat::victimText);
  type.Field("headShotIcon", &ItemBattleChat::headShotIcon);
  type.Field("weaponIcon", &ItemBattleChat::weaponIcon);
  type.Field("colors", &ItemBattleChat::colors);
}
ENGINE_TYPE(ItemBattleChat)

}  // namespace Morvik
