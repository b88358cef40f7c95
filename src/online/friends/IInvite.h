#pragma once

#include <string>

#include "engine/objects/Object.h"
#include "online/friends/FriendsActionType.h"
#include "online/friends/InviteType.h"

namespace Morvik {

// A friend request, or an invitation to a squad, that waits for the player's answer.
class IInvite : public virtual engine::Interface {
 public:
  virtual InviteType Type() = 0;
  // The sender's.
  virtual std::string PlayerId() = 0;
  virtual std::string Name() = 0;
  virtual void SetName(const std::string& name) = 0;
  // A finished sentence, with markup.
  virtual std::string Text() = 0;
  virtual void SetText(const std::string& text) = 0;
  // Seconds since 1970, UTC.
  virtual double Time() = 0;
  virtual void SetTime(double time) = 0;
  virtual FriendsActionType AcceptAction() = 0;
  virtual void SetAcceptAction(FriendsActionType action) = 0;
  virtual FriendsActionType RejectAction() = 0;
  virtual void SetRejectAction(FriendsActionType action) = 0;
  // Empty for the default one.
  virtual std::string Icon() = 0;
  virtual void Accept() = 0;
  virtual void Reject() = 0;
};

}  // namespace Morvik
