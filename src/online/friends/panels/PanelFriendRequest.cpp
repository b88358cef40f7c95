/*
 * Runs the question and the answer for the panels built on PanelFriendRequest. The action held in
 * opensOn_ stores the player, lets the derived class write its text through Ask, and shows the
 * panel. Either button then goes through Answer, which publishes the chosen action and closes the
 * panel.
 */
#include "online/friends/panels/PanelFriendRequest.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "online/friends/Friends.h"
#include "online/players/IPlayer.h"
#include "online/players/PlayerNames.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void PanelFriendRequest::WhenCreated() {
  UTExtensions::SafeSetPress(buttonAccept, this, [this] { Answer(yes_); });
  UTExtensions::SafeSetPress(buttonReject, this, [this] { Answer(no_); });
  FriendsPanelBase::WhenCreated();
}

void PanelFriendRequest::OnAction(FriendsActionType action, const Params& parameters) {
  if (action != opensOn_) return;
  friend_ = parameters.Get<IPlayer>();
  // Ask leads to Write, which reads the name through friend_ without a check, so the player must
  // be stored first and must not be null.
  if (friend_) Ask();
  Show(true);
}

void PanelFriendRequest::Write(engine::TextGraphic* label, const std::string& key) {
  ExtensionMethods::SafeSetText(
      label, engine::Text::Format(ExtensionMethods::Translate(key), PlayerNames::InMarkup(friend_->Name())));
}

void PanelFriendRequest::Answer(FriendsActionType answer) {
  // The panel closes even when nothing is published, as with the reject button of the removal
  // question, whose answer is None.
  if (friend_ && answer != FriendsActionType::None) Friends::Publish({answer, friend_->Id()});
  Hide();
}

void PanelFriendRequest::Describe(engine::Type& type) {
  type.Field("buttonAccept", &PanelFriendRequest::buttonAccept);
  type.Field("buttonReject", &PanelFriendRequest::buttonReject);
}
ENGINE_TYPE(PanelFriendRequest)

void PanelFriendRemoveRequest::Describe(engine::Type& type) {
  type.Field("textFriendRemove", &PanelFriendRemoveRequest::textFriendRemove);
  type.Field("deleteTextKey", &PanelFriendRemoveRequest::deleteTextKey);
}
ENGINE_TYPE(PanelFriendRemoveRequest)

void PanelFriendInviteRequest::Describe(engine::Type& type) {
  type.Field("textFriendInvite", &PanelFriendInviteRequest::textFriendInvite);
  type.Field("inviteTextKey", &PanelFriendInviteRequest::inviteTextKey);
}
ENGINE_TYPE(PanelFriendInviteRequest)

void PanelGroupInviteRequest::Describe(engine::Type& type) {
  type.Field("textGroupInvite", &PanelGroupInviteRequest::textGroupInvite);
  type.Field("inviteTextKey", &PanelGroupInviteRequest::inviteTextKey);
}
ENGINE_TYPE(PanelGroupInviteRequest)

}  // namespace Morvik
