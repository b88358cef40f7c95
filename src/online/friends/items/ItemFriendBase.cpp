/*
 * Shared drawing and inviting for the rows of friends. UpdateData shows the name and passes the
 * friend's state to the virtual UpdateNetworkState, where each kind of row adds its own look and
 * calls ShowState for the lamp and the words. IsLeader and HasRoom tell those rows whether an
 * invitation is possible at all.
 */
#include "online/friends/items/ItemFriendBase.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "online/friends/Friends.h"
#include "online/friends/FriendsActionType.h"
#include "online/players/IPlayer.h"
#include "online/players/PlayerNames.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemFriendBase::WhenStarted() {
  UTExtensions::SafeSetPress(buttonAddGroupFriend, this, [this] {
    // The row may have no friend at the time of the press; then nothing is published.
    if (Friend()) Friends::Publish({FriendsActionType::GroupAdd, Friend()->Id()});
  });
}

void ItemFriendBase::UpdateData() {
  // The view takes its index from the row's place in the list, so it is read anew at each update.
  if (view) view->index = transform->SiblingIndex();
  PlayerNames::Show(textNickName, Friend()->Name());
  UpdateNetworkState(Friend()->NetworkState());
}

void ItemFriendBase::ShowState(PlayerNetworkState state, engine::TextGraphic* text) {
  using enum PlayerNetworkState;
  // The text key is made from the state, so a new state needs a translation under "states_" too.
  ExtensionMethods::SafeSetText(text, ExtensionMethods::Translate("states_" + engine::ToText(state)));
  // A state not named here gets the offline colour.
  ExtensionMethods::SafeSetColor(imageFriendState, state == InMenu    ? colorOnline
                                                   : state == InGame  ? colorBusy
                                                   : state == InSquad ? colorInGroup
                                                                      : colorOffline);
}

// Without a local player this is false, as is HasRoom, so the rows offer no invitation.
bool ItemFriendBase::IsLeader() { return Friends::Me() && Friends::Me()->Master(); }

bool ItemFriendBase::HasRoom() {
  IPlayer* me = Friends::Me();
  // Room in one of the two is enough: counts of 0 and 2 give true, 0 and 0 give false.
  return me && (me->GetFreeSpaceCount(0) > 0 || me->GetFreeSpaceCount(1) > 0);
}

void ItemFriendBase::Describe(engine::Type& type) {
  type.Field("textNickName", &ItemFriendBase::textNickName);
  type.Field("imageFriendState", &ItemFriendBase::imageFriendState);
  type.Field("buttonAddGroupFriend", &ItemFriendBase::buttonAddGroupFriend);
  type.Field("colorOffline", &ItemFriendBase::colorOffline);
  type.Field("colorOnline", &ItemFriendBase::colorOnline);
  type.Field("colorBusy", &ItemFriendBase::colorBusy);
  type.Field("colorInGroup", &ItemFriendBase::colorInGroup);
}
ENGINE_TYPE(ItemFriendBase)

}  // namespace Morvik
