/*
 * Asks the backend to add the player with the id playfabId_ as a friend. On success it tells the
 * callback, runs the InviteRequest script for that player and requests the list of friends again.
 * On failure the callback gets false and the user sees a warning box.
 */
#include "online/friends/requests/PlayFabAddFriendRequest.h"

#include "core/debug/DebugTools.h"
#include "online/backend/BackendBoxes.h"
#include "online/backend/PlayFabRequestBase.h"
#include "online/backend/PlayFabRunScriptRequest.h"
#include "online/friends/Friends.h"
#include "online/friends/requests/PlayFabGetFriendsRequest.h"
#include "online/players/IPlayersGroup.h"

namespace Morvik {

void PlayFabAddFriendRequest::Do() {
  PlayFabRequestBase::Do();
  Backend().AddFriend(MyAuthenticationContext(), playfabId_, {this, &PlayFabAddFriendRequest::OnResult},
                      Failure());
}

void PlayFabAddFriendRequest::OnResult(const bool& created) {
  DebugTools::Warning(DebugSubject::DEV1, "PlayFabAddFriendRequest Success: {0}", created);
  // Any successful answer counts as true; the created flag is only logged.
  callback(true);
  IPlayersGroup* squad = Friends::Squad();
  PlayFabRunScriptRequest::Run("InviteRequest",
                               {{"UserId", playfabId_},
                                {"Type", "Friend"},
                                {"NewAPI", true},
                                {"squad", squad && !squad->Id().empty() ? Value(squad->Id()) : Value()}});
  // Started only once the backend has accepted the addition, so that the new list can include it.
  New<PlayFabGetFriendsRequest>()->Do();
  OnSuccess();
}

void PlayFabAddFriendRequest::OnFailure(const engine::BackendError* error) {
  FriendsRequestBase::OnFailure(error);
  BackendBoxes::Warn("message.addfriend.failed.title", "message.addfriend.failed.text");
}

}  // namespace Morvik
