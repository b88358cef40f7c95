/*
 * Fills one line of the kill feed from its parameters and then starts its timed pass. Initialize
 * sends the names and captions through Write, which hides a label that has nothing to say. A line
 * that is disabled before its time is up destroys itself.
 */
#include "projects/crowd/corvandel/ItemBattleChatCorvandel.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/INamedObject.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "online/players/IPlayerBase.h"

namespace Morvik::UI::CORVANDEL {

void ItemBattleChatCorvandel::Initialize(const Params& parameters) {
  // Parameters are picked by type and by place within that type: players 0 and 1, then strings 0
  // and 1 for the captions and 2 for the picture.
  Write(textLeft, NameOf(parameters.Get<IPlayerBase>(0)));
  Write(textRight, NameOf(parameters.Get<IPlayerBase>(1)));
  Write(textMiddleTop, ExtensionMethods::Translate(parameters.Get<std::string>(0)));
  Write(textMiddleBottom, ExtensionMethods::Translate(parameters.Get<std::string>(1)));
  // Without a path the icon keeps the sprite it has; the flag below alone decides whether it is
  // seen.
  if (const std::string path = parameters.Get<std::string>(2); !path.empty())
    ExtensionMethods::SafeSetSprite(icon, path);
  ExtensionMethods::SafeSetGOstate(icon, parameters.Get<bool>());
  Start(Pass(parameters.Get<float>()));
}

// In his colour.
std::string ItemBattleChatCorvandel::NameOf(IPlayerBase* player) {
  // A player who is no INamedObject gives an empty name, and so a hidden label.
  auto* named = As<INamedObject>(player);
  return named ? ExtensionMethods::Color(named->Name(), player->Color()) : "";
}

void ItemBattleChatCorvandel::Write(engine::TextGraphic* label, const std::string& text) {
  ExtensionMethods::SafeSetText(label, text);
  ExtensionMethods::SafeSetGOstate(label, !text.empty());
}

void ItemBattleChatCorvandel::WhenDisabled() {
  PassingItem::WhenDisabled();
  // Its time has stopped, and it would stay.
  DestroySelf();
}

void ItemBattleChatCorvandel::Describe(engine::Type& type) {
  type.Field("textLeft", &ItemBattleChatCorvandel::textLeft);
  type.Field("textRight", &ItemBattleChatCorvandel::textRight);
  type.Field("textMiddleTop", &ItemBattleChatCorvandel::textMiddleTop);
  type.Field("textMiddleBottom", &ItemBattleChatCorvandel::textMiddleBottom);
  type.Field("icon", &ItemBattleChatCorvandel::icon);
}
ENGINE_TYPE(ItemBattleChatCorvandel)

}  // namespace Morvik::UI::CORVANDEL
