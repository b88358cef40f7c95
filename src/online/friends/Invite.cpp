/*
 * An answer takes two steps: the action is published with the sender's id, then the callbacks run.
 */
#include "online/friends/Invite.h"

#include "online/friends/Friends.h"

namespace Morvik {

void Invite::Accept() {
  Friends::Publish({FriendsActionType::FriendAccept, playerId_});
  OnAccept();
}

void Invite::Reject() {
  Friends::Publish({FriendsActionType::FriendReject, playerId_});
  OnReject();
}

}  // namespace Morvik
