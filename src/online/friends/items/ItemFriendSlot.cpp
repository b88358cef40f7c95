/*
 * Draws a place in the squad bar, which stays when its member goes: UpdateItem with a player fills
 * it, and with null, as from DestroyFriend, gives it the empty look. UpdateData and Actuate are
 * opposites, so a part that one of them shows or colours must be reset by the other. A press
 * publishes a request that depends on whether the place is taken.
 */
#include "online/friends/items/ItemFriendSlot.h"

#include <cstdint>

#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "online/friends/Friends.h"
#include "online/friends/FriendsActionType.h"
#include "online/players/IPlayer.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace Morvik {

void ItemFriendSlot::Initialize(const Params& parameters) {
  // The index comes from the parameters and not, as in the rows, from the place among the
  // siblings.
  if (view) view->index = parameters.Get<int32_t>();
  UpdateItem(parameters.Get<IPlayer>());
}

void ItemFriendSlot::WhenStarted() {
  UTExtensions::SafeSetPress(buttonInfo, this, &ItemFriendSlot::OnInfoClick);
  UTExtensions::SafeSetComplete(view, this, [this](UTView*, UIAnimationEvent event) {
    // When the closing animation has ended, only the look is emptied; the player is not changed
    // here.
    if (event == UIAnimationEvent::Close) Actuate();
  });
}

void ItemFriendSlot::WhenEnabled() {
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

void ItemFriendSlot::OnInfoClick() {
  engine::Transform* slot = transform;
  // A taken place asks for its player's details, an empty one for the list of friends. Both pass
  // on the transform of the slot, and in both the type comes first.
  Friends::Publish(Friend() ? Params{FriendsActionType::ShowInfo, Friend(), slot}
                            : Params{FriendsActionType::ShowList, slot});
}

void ItemFriendSlot::UpdateItem(IPlayer* player) {
  // Runs for null too, and before the drawing, because UpdateData reads the player through
  // Friend() and not from the argument.
  UpdateSubscription(player);
  if (!player) return Actuate();
  UpdateData();
  // The local player cannot open his own details from the bar. Without a local player the button
  // works for everyone.
  UTExtensions::SafeSetInteractable(buttonInfo, !Friends::Me() || player->Id() != Friends::Me()->Id());
}

// Touches only the look, so calling it again on an empty slot changes nothing.
void ItemFriendSlot::Actuate() {
  ExtensionMethods::SafeSetColor(imageBG, colorUnselected);
  ExtensionMethods::SafeSetSprite(imageFriendIcon, spriteUnselected);
  ExtensionMethods::SafeSetGOstate(readyStatusPlace, false);
  ExtensionMethods::SafeSetGOstate(imageSelectedBG, false);
}

void ItemFriendSlot::UpdateData() {
  ExtensionMethods::SafeSetGOstate(imageSelectedBG, true);
  const int32_t team = Friend()->Team();
  // Team 0 takes colorSurvivor and 1 colorManiac; another number leaves the colour of an empty
  // place, though the slot is still marked as selected.
  ColorGetter* side = team == 0 ? colorSurvivor : team == 1 ? colorManiac : colorUnselected;
  ExtensionMethods::SafeSetColor(imageBG, side);
  ExtensionMethods::SafeSetColor(imageGameReadyStatus, side);
  ShowIcon(imageFriendIcon, Friend()->Icon(), spriteNoneCharacter);
  // Brings back the ready mark that Actuate hides, if the member's condition calls for it.
  UpdateNetworkState(Friend()->NetworkState());
}

// The state itself is not used: a change of it is just an occasion to read Master and Ready again.
void ItemFriendSlot::UpdateNetworkState(PlayerNetworkState) {
  ExtensionMethods::SafeSetSprite(imageReadyIcon, Friend()->Master() ? spriteMaster : spriteReady);
  // The leader's mark is shown whether he is ready or not; another member's appears only when he
  // is. A leader who is not ready thus shows spriteMaster, and a member who is not ready shows
  // nothing.
  ExtensionMethods::SafeSetGOstate(readyStatusPlace, Friend()->Ready() || Friend()->Master());
}

void ItemFriendSlot::Describe(engine::Type& type) {
  type.Field("imageFriendIcon", &ItemFriendSlot::imageFriendIcon);
  type.Field("imageBG", &ItemFriendSlot::imageBG);
  type.Field("imageSelectedBG", &ItemFriendSlot::imageSelectedBG);
  type.Field("imageGameReadyStatus", &ItemFriendSlot::imageGameReadyStatus);
  type.Field("imageReadyIcon", &ItemFriendSlot::imageReadyIcon);
  type.Field("spriteReady", &ItemFriendSlot::spriteReady);
  type.Field("spriteMaster", &ItemFriendSlot::spriteMaster);
  type.Field("readyStatusPlace", &ItemFriendSlot::readyStatusPlace);
  type.Field("buttonInfo", &ItemFriendSlot::buttonInfo);
  type.Field("spriteUnselected", &ItemFriendSlot::spriteUnselected);
  type.Field("spriteNoneCharacter", &ItemFriendSlot::spriteNoneCharacter);
  type.Field("colorUnselected", &ItemFriendSlot::colorUnselected);
  type.Field("colorManiac", &ItemFriendSlot::colorManiac);
  type.Field("colorSurvivor", &ItemFriendSlot::colorSurvivor);
}
ENGINE_TYPE(ItemFriendSlot)

}  // namespace Morvik
