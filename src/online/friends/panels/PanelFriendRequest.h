/*
 * Declares a yes-or-no question about a player, and three variants that differ in the action that
 * opens them, the answers, the label and the text key. The base holds the actions, the player and
 * the buttons; a variant passes its actions to the constructor and supplies Ask, which writes its
 * text with Write. Each variant has its own Describe for its label and key.
 */
#pragma once

#include <string>

#include "online/friends/FriendsActionType.h"
#include "online/friends/panels/FriendsPanelBase.h"

namespace engine {
class Button;
class TextGraphic;
class Type;
}  // namespace engine

namespace Morvik {

class IPlayer;

// Asks a question about a player, and publishes the answer with his id.
class PanelFriendRequest : public FriendsPanelBase {
 public:
  Ref<engine::Button> buttonAccept, buttonReject;

  static void Describe(engine::Type& type);

 protected:
  // An answer of None is not published.
  PanelFriendRequest(FriendsActionType opensOn, FriendsActionType yes, FriendsActionType no)
      : opensOn_(opensOn), yes_(yes), no_(no) {}

  void WhenCreated() override;
  void OnAction(FriendsActionType action, const Params& parameters) override;
  // Called only while friend_ is set, so an override may use Write without a check of its own.
  virtual void Ask() = 0;
  // The text of the key, with the player's name for its {0}.
  void Write(engine::TextGraphic* label, const std::string& key);

 private:
  void Answer(FriendsActionType answer);

  // Fixed at construction. An incoming action is compared with opensOn_ alone, so each variant
  // stays closed on the actions that open the others.
  const FriendsActionType opensOn_, yes_, no_;
  Ref<IPlayer> friend_;
};

// Accepting publishes PlayerRemoveFriendRequest; rejecting only closes the panel.
class PanelFriendRemoveRequest : public PanelFriendRequest {
 public:
  Ref<engine::TextGraphic> textFriendRemove;
  std::string deleteTextKey = "message_player_delete";

  PanelFriendRemoveRequest()
      : PanelFriendRequest(FriendsActionType::Remove, FriendsActionType::PlayerRemoveFriendRequest,
                           FriendsActionType::None) {}
  static void Describe(engine::Type& type);

 protected:
  void Ask() override { Write(textFriendRemove, deleteTextKey); }
};

// Unlike the removal, a refusal is published too, as FriendReject.
class PanelFriendInviteRequest : public PanelFriendRequest {
 public:
  Ref<engine::TextGraphic> textFriendInvite;
  std::string inviteTextKey = "message_player_invite";

  PanelFriendInviteRequest()
      : PanelFriendRequest(FriendsActionType::FriendInviteRequest, FriendsActionType::FriendAccept,
                           FriendsActionType::FriendReject) {}
  static void Describe(engine::Type& type);

 protected:
  void Ask() override { Write(textFriendInvite, inviteTextKey); }
};

// Answers with the group actions. Its inviteTextKey is a separate field from the one in
// PanelFriendInviteRequest, with a default of its own.
class PanelGroupInviteRequest : public PanelFriendRequest {
 public:
  Ref<engine::TextGraphic> textGroupInvite;
  std::string inviteTextKey = "message_group_invite";

  PanelGroupInviteRequest()
      : PanelFriendRequest(FriendsActionType::GroupInviteRequest, FriendsActionType::GroupAccept,
                           FriendsActionType::GroupReject) {}
  static void Describe(engine::Type& type);

 protected:
  void Ask() override { Write(textGroupInvite, inviteTextKey); }
};

}  // namespace Morvik
