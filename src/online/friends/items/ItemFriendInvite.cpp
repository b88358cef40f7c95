/*
 * Shows a waiting invite with its text, date and two buttons. UpdateItem stores the invite and
 * draws it; the buttons hand the answer to the invite, whose callbacks do the work. The row does
 * not remove itself after an answer, so that is left to whoever redraws the list. It is a ListItem
 * without a player, and borrows only the static helpers of ItemPlayerBase for the stripe and the
 * icon.
 */
#include "online/friends/items/ItemFriendInvite.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Clock.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "online/friends/IInvite.h"
#include "online/friends/InviteType.h"
#include "online/friends/items/ItemPlayerBase.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemFriendInvite::Initialize(const Params& parameters) { UpdateItem(parameters.Get<IInvite>()); }

void ItemFriendInvite::WhenStarted() {
  // The invite is looked up at the press, so the handler set here once also serves an invite that
  // the row gets later.
  UTExtensions::SafeSetPress(buttonAccept, this, [this] {
    if (invite_) invite_->Accept();
  });
  UTExtensions::SafeSetPress(buttonReject, this, [this] {
    if (invite_) invite_->Reject();
  });
}

void ItemFriendInvite::WhenEnabled() {
  // Actuate comes before Open each time the row is enabled, also when it is used again after
  // Close.
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

void ItemFriendInvite::WhenDisabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Close); }

void ItemFriendInvite::UpdateItem(IInvite* invite) {
  // Returns before invite_ changes, so UpdateData, which does not check it, runs only with an
  // invite.
  if (!invite) return DestroySelf();
  invite_ = invite;
  UpdateData();
}

void ItemFriendInvite::UpdateData() {
  if (view) view->index = transform->SiblingIndex();
  ExtensionMethods::SafeSetText(textMessage, ExtensionMethods::Translate(invite_->Text()));
  const engine::DateTime sent = ExtensionsBase::ToDateTime(invite_->Time());
  // Compares calendar days, not hours: an invite sent at 23:50 and drawn at 00:10 shows its date,
  // though it is twenty minutes old. The choice is made when the row is drawn, and stays until the
  // next UpdateItem.
  const bool isOfToday = sent.ShortDate() == engine::Client::Current().clock.Local().ShortDate();
  ExtensionMethods::SafeSetText(textDate, isOfToday ? sent.ShortTime() : sent.ShortDate());
  ItemPlayerBase::Stripe(transform, imageBG, spriteBGOdd, spriteBGEven);
  // Invite gives an empty icon, which stands for defaultIcon.
  ItemPlayerBase::ShowIcon(imageFriendIcon, invite_->Icon(), defaultIcon);
  // The colour goes to the image on the button's own object. Each type but Friend, None included,
  // takes colorGroup.
  if (buttonAccept)
    ExtensionMethods::SafeSetColor(buttonAccept->object->Get<engine::Image>(),
                                   invite_->Type() == InviteType::Friend ? colorFriend : colorGroup);
}

void ItemFriendInvite::Describe(engine::Type& type) {
  type.Field("imageFriendIcon", &ItemFriendInvite::imageFriendIcon);
  type.Field("imageBG", &ItemFriendInvite::imageBG);
  type.Field("defaultIcon", &ItemFriendInvite::defaultIcon);
  type.Field("spriteBGOdd", &ItemFriendInvite::spriteBGOdd);
  type.Field("spriteBGEven", &ItemFriendInvite::spriteBGEven);
  type.Field("textMessage", &ItemFriendInvite::textMessage);
  type.Field("textDate", &ItemFriendInvite::textDate);
  type.Field("buttonAccept", &ItemFriendInvite::buttonAccept);
  type.Field("buttonReject", &ItemFriendInvite::buttonReject);
  type.Field("colorGroup", &ItemFriendInvite::colorGroup);
  type.Field("colorFriend", &ItemFriendInvite::colorFriend);
  // The view is described here as well, because this class declares its own.
  type.Field("view", &ItemFriendInvite::view);
}
ENGINE_TYPE(ItemFriendInvite)

}  // namespace Morvik
