/*
 * Draws a friend in the list from which the squad is filled. The base class sets the name and
 * handles the press of the button; this class colours the name, marks who has been invited and
 * decides whether the button is shown, can be pressed, and in which colour. UpdateNetworkState
 * redraws all of that and ends in UpdateGroup, which can also run alone because it reads the state
 * from the friend.
 */
#include "online/friends/items/ItemFriendList.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/colors/ColorGetter.h"
#include "online/players/IPlayer.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemFriendList::Initialize(const Params& parameters) { UpdateItem(parameters.Get<IPlayer>()); }

// Can be asked of a row without a friend, and is empty then.
std::string ItemFriendList::PlayerName() { return Friend() ? Friend()->Name() : ""; }

void ItemFriendList::WhenEnabled() {
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

void ItemFriendList::WhenDisabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Close); }

void ItemFriendList::UpdateNetworkState(PlayerNetworkState state) {
  using enum PlayerNetworkState;
  // The name knows three colours where the lamp has four: a friend in a game has the online colour
  // here, and the busy one on his lamp.
  ExtensionMethods::SafeSetColor(textNickName, state == Offline   ? colorNickOffline
                                               : state == InSquad ? colorNickInGroup
                                                                  : colorNickOnline);
  ShowState(state, stateText);
  // The mark disappears once he is in the squad, even if he still counts as invited.
  ExtensionMethods::SafeSetGOstate(inGroupMark, Friend()->Invited() && state != InSquad);
  UpdateGroup();
}

void ItemFriendList::UpdateGroup() {
  using enum PlayerNetworkState;
  if (!buttonAddGroupFriend) return;
  const PlayerNetworkState state = Friend()->NetworkState();
  const bool isBusy = state == InGame || Friend()->Invited();
  // Shown only to a leader with room, for a friend who is neither offline, nor in the squad, nor
  // invited already. For a friend in a game it is shown but cannot be pressed, in colorBusyAdd;
  // for one in the menu it can be pressed, in colorCanAdd.
  buttonAddGroupFriend->object->SetActive(state != InSquad && state != Offline && IsLeader() &&
                                          !Friend()->Invited() && HasRoom());
  // HasRoom is asked again since the button is set up even while it is hidden.
  buttonAddGroupFriend->interactable = !isBusy && HasRoom();
  ExtensionMethods::SafeSetColor(buttonAddGroupFriend->object->Get<engine::Image>(),
                                 isBusy ? colorBusyAdd : colorCanAdd);
}

void ItemFriendList::Describe(engine::Type& type) {
  type.Field("colorNickOnline", &ItemFriendList::colorNickOnline);
  type.Field("colorNickOffline", &ItemFriendList::colorNickOffline);
  type.Field("colorNickInGroup", &ItemFriendList::colorNickInGroup);
  type.Field("colorCanAdd", &ItemFriendList::colorCanAdd);
  type.Field("colorBusyAdd", &ItemFriendList::colorBusyAdd);
  type.Field("inGroupMark", &ItemFriendList::inGroupMark);
  type.Field("stateText", &ItemFriendList::stateText);
}
ENGINE_TYPE(ItemFriendList)

}  // namespace Morvik
