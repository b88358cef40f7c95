/*
 * Fills a card for the player that a ShowInfo action carries, brings it to the height of the
 * transform sent along, and publishes requests about him by id. The player stays in friend_ after
 * the card closes, until the next ShowInfo replaces him. A ShowList action closes the card, as the
 * same action opens the list of friends.
 */
#include "online/friends/panels/PanelFriendInfo.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "online/connector/PlayerNetworkState.h"
#include "online/friends/Friends.h"
#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"
#include "online/players/PlayerNames.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void PanelFriendInfo::WhenCreated() {
  UTExtensions::SafeSetPress(buttonAddFriend, this,
                             [this] { Publish(FriendsActionType::PlayerAddFriendRequest); });
  // This button does not hide the card itself; it publishes a request to remove the player from
  // the group.
  UTExtensions::SafeSetPress(buttonClose, this, [this] { Publish(FriendsActionType::GroupRemoveRequest); });
  FriendsPanelBase::WhenCreated();
}

void PanelFriendInfo::Publish(FriendsActionType action) {
  if (friend_) Friends::Publish({action, friend_->Id()});
}

void PanelFriendInfo::Show(bool state) {
  // Worked out anew at each call, since the local player may have gained or lost the lead since
  // the last one.
  ExtensionMethods::SafeSetGOstate(buttonClose, Friends::Me() && Friends::Me()->Master());
  FriendsPanelBase::Show(state);
}

// A closed card is not outdated, nor is one without a player or a squad. PanelFriends asks this
// after it has refreshed its slots, and closes the pop-ups on true.
bool PanelFriendInfo::IsOutdated() const {
  return object->IsActive() && friend_ && Friends::Squad() &&
         !Friends::Squad()->Players().contains(friend_->Id());
}

void PanelFriendInfo::OnAction(FriendsActionType action, const Params& parameters) {
  if (action == FriendsActionType::ShowList) return Hide();
  if (action != FriendsActionType::ShowInfo) return;
  friend_ = parameters.Get<IPlayer>();
  if (friend_) {
    PlayerNames::Show(textFriendName, friend_->Name());
    // Every state other than InSquad gets the second sprite.
    ExtensionMethods::SafeSetSprite(imageFriendState, friend_->NetworkState() == PlayerNetworkState::InSquad
                                                          ? spriteAcceptedState
                                                          : spriteSendedState);
    LineUp(transform, parameters.Get<engine::Transform>());
    ExtensionMethods::SafeSetGOstate(buttonAddFriend,
                                     Friends::Me() && !Friends::Me()->Friends().contains(friend_->Id()));
  }
  Show(true);
}

void PanelFriendInfo::Describe(engine::Type& type) {
  type.Field("imageFriendState", &PanelFriendInfo::imageFriendState);
  type.Field("textFriendName", &PanelFriendInfo::textFriendName);
  type.Field("buttonAddFriend", &PanelFriendInfo::buttonAddFriend);
  type.Field("buttonClose", &PanelFriendInfo::buttonClose);
  type.Field("spriteAcceptedState", &PanelFriendInfo::spriteAcceptedState);
  type.Field("spriteSendedState", &PanelFriendInfo::spriteSendedState);
}
ENGINE_TYPE(PanelFriendInfo)

}  // namespace Morvik
