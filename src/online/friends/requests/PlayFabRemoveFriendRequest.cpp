/*
 * Asks the backend to remove a friend and updates the local list and the UI without waiting. The
 * answer only triggers the callback and ends the request.
 */
#include "online/friends/requests/PlayFabRemoveFriendRequest.h"

#include "online/backend/PlayFabRequestBase.h"
#include "online/friends/Friends.h"
#include "online/players/IPlayer.h"

namespace Morvik {

void PlayFabRemoveFriendRequest::Do() {
  PlayFabRequestBase::Do();
  Backend().RemoveFriend(MyAuthenticationContext(), playfabId_, {this, &PlayFabRemoveFriendRequest::OnResult},
                         Failure());
  if (MyPlayer()) MyPlayer()->Friends().erase(playfabId_);
  Friends::UpdateUI();
}

void PlayFabRemoveFriendRequest::OnResult(const engine::Done&) {
  callback(true);
  OnSuccess();
}

}  // namespace Morvik
