/*
 * Opens on a ShowInfo action with the name of the player it carries, and closes by its own button
 * without publishing anything.
 */
#include "online/friends/panels/PanelFriendInvite.h"

#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "online/players/IPlayer.h"
#include "online/players/PlayerNames.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void PanelFriendInvite::WhenCreated() {
  UTExtensions::SafeSetPress(buttonClose, this, [this] { Hide(); });
  // The base call subscribes the panel to the UI messages, without which no ShowInfo would arrive,
  // and hides it until then.
  FriendsPanelBase::WhenCreated();
}

void PanelFriendInvite::OnAction(FriendsActionType action, const Params& parameters) {
  if (action != FriendsActionType::ShowInfo) return;
  if (IPlayer* player = parameters.Get<IPlayer>()) PlayerNames::Show(textFriendName, player->Name());
  Show(true);
}

void PanelFriendInvite::Describe(engine::Type& type) {
  type.Field("textFriendName", &PanelFriendInvite::textFriendName);
  type.Field("buttonClose", &PanelFriendInvite::buttonClose);
}
ENGINE_TYPE(PanelFriendInvite)

}  // namespace Morvik
