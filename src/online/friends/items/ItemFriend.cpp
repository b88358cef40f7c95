/*
 * Draws a friend in the window of friends and keeps the row in the container that fits his state.
 * UpdateData fills in the icon and level and leaves the rest to the base class, which calls back
 * into UpdateNetworkState; that one redraws everything that depends on the state. The buttons only
 * publish actions and change nothing in the row themselves.
 */
#include "online/friends/items/ItemFriend.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "online/friends/Friends.h"
#include "online/friends/FriendsActionType.h"
#include "online/players/IPlayer.h"
#include "online/players/StatesContainers.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemFriend::Initialize(const Params& parameters) {
  UpdateItem(parameters.Get<IPlayer>(), parameters.Get<StatesContainers>());
}

void ItemFriend::UpdateItem(IPlayer* player, StatesContainers* containers) {
  // Stored before the player is updated, because drawing him leads to UpdateContainer, which reads
  // it.
  containers_ = containers;
  UpdateItem(player);
}

void ItemFriend::WhenStarted() {
  ItemFriendBase::WhenStarted();
  UTExtensions::SafeSetPress(buttonDeleteFriend, this, [this] {
    // Friend() is read at the press, not when the handler is set, so a row that has been given
    // another player removes the right one. The action carries the player himself, where GroupAdd
    // carries his id.
    Friends::Publish({FriendsActionType::Remove, Friend()});
  });
}

void ItemFriend::WhenEnabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Open); }

void ItemFriend::WhenDisabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate); }

void ItemFriend::UpdateData() {
  ShowIcon(imageFriendIcon, Friend()->Icon(), defaultIcon);
  // Levels count from 0 inside and from 1 on screen: 0 is shown as 1.
  ExtensionMethods::SafeSetText(textLevel, engine::ToText(Friend()->AccountLevel() + 1));
  // Comes last because it ends in UpdateNetworkState, which completes the drawing.
  ItemFriendBase::UpdateData();
}

void ItemFriend::UpdateNetworkState(PlayerNetworkState state) {
  // The empty text clears the message once the friend no longer counts as invited.
  ExtensionMethods::SafeSetText(
      textAdditionalMessage,
      Friend()->Invited() ? ExtensionMethods::Translate(stringFriendRequestSended) : "");
  ShowState(state, textState);
  UpdateGroup();
  UpdateContainer();
  // Follows UpdateContainer, since a move to another parent can change the row's place among its
  // siblings.
  Stripe(transform, imageBG, spriteBGOdd, spriteBGEven);
}

void ItemFriend::UpdateGroup() {
  // All four conditions must hold. A friend in a game leaves the button visible but disabled, even
  // if the local player leads and has room.
  UTExtensions::SafeSetInteractable(buttonAddGroupFriend,
                                    IsLeader() && Friend()->NetworkState() == PlayerNetworkState::InMenu &&
                                        !Friend()->Invited() && HasRoom());
}

void ItemFriend::UpdateContainer() {
  engine::Rectangle* container = containers_ ? containers_->GetContainer(Friend()->NetworkState()) : nullptr;
  // A state for which there is no container leaves the row where it is, and so does a missing
  // StatesContainers.
  if (container && transform->Parent() != container) transform->SetParent(container, false);
}

// Lists only the fields of this class; those of the base are in ItemFriendBase::Describe.
void ItemFriend::Describe(engine::Type& type) {
  type.Field("imageFriendIcon", &ItemFriend::imageFriendIcon);
  type.Field("imageBG", &ItemFriend::imageBG);
  type.Field("defaultIcon", &ItemFriend::defaultIcon);
  type.Field("spriteBGOdd", &ItemFriend::spriteBGOdd);
  type.Field("spriteBGEven", &ItemFriend::spriteBGEven);
  type.Field("textLevel", &ItemFriend::textLevel);
  type.Field("textState", &ItemFriend::textState);
  type.Field("textAdditionalMessage", &ItemFriend::textAdditionalMessage);
  type.Field("stringFriendRequestSended", &ItemFriend::stringFriendRequestSended);
  type.Field("buttonDeleteFriend", &ItemFriend::buttonDeleteFriend);
}
ENGINE_TYPE(ItemFriend)

}  // namespace Morvik
