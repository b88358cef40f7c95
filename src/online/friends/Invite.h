/*
 * Keeps the data of one invite and turns an answer to it into an event. The code that creates it
 * fills in the fields and adds the callbacks; a box or a row then calls Accept or Reject.
 */
#pragma once

#include <string>

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"
#include "online/friends/FriendsActionType.h"
#include "online/friends/IInvite.h"
#include "online/friends/InviteType.h"

namespace Morvik {

// It only announces the answer, with FriendAccept or FriendReject whatever its type: what follows is up to
// its callbacks.
class Invite : public engine::Object, public virtual IInvite {
 public:
  // They are raised at each call of Accept or Reject, so a callback must itself ignore a second
  // answer.
  engine::Event<> OnAccept, OnReject;

  InviteType Type() override { return type_; }
  // Not part of IInvite, like SetPlayerId: who holds only the interface cannot change the kind or
  // the sender.
  void SetType(InviteType type) { type_ = type; }
  std::string PlayerId() override { return playerId_; }
  void SetPlayerId(const std::string& id) { playerId_ = id; }
  std::string Name() override { return name_; }
  void SetName(const std::string& name) override { name_ = name; }
  std::string Text() override { return text_; }
  void SetText(const std::string& text) override { text_ = text; }
  double Time() override { return time_; }
  void SetTime(double time) override { time_ = time; }
  FriendsActionType AcceptAction() override { return acceptAction_; }
  void SetAcceptAction(FriendsActionType action) override { acceptAction_ = action; }
  FriendsActionType RejectAction() override { return rejectAction_; }
  void SetRejectAction(FriendsActionType action) override { rejectAction_ = action; }
  std::string Icon() override { return ""; }
  void Accept() override;
  void Reject() override;

 private:
  InviteType type_ = InviteType::None;
  std::string playerId_, name_, text_;
  double time_ = 0;
  // Only stored for readers of the interface; Accept and Reject do not consult these two.
  FriendsActionType acceptAction_ = FriendsActionType::None;
  FriendsActionType rejectAction_ = FriendsActionType::None;
};

}  // namespace Morvik
