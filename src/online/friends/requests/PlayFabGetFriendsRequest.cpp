/*
 * Merges the backend's list of friends into the local player's. Do notes who is on the local list
 * before it asks, and OnResult compares that note with the list as it stands when the answer
 * arrives, so that a friend removed in between is not put back. TakeOver then gives each remaining
 * entry its player object, name and network state.
 */
#include "online/friends/requests/PlayFabGetFriendsRequest.h"

#include "core/debug/DebugTools.h"
#include "engine/objects/Log.h"
#include "online/backend/PlayFabRequestBase.h"
#include "online/connector/PlayerNetworkState.h"
#include "online/friends/Friends.h"
#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"
#include "online/players/PlayerNames.h"

namespace Morvik {

namespace {

void TakeOver(const engine::FriendInfo& info) {
  using enum PlayerNetworkState;
  // A friend without a login time counts as offline.
  const bool isOnline = info.lastLogin && Friends::IsRecent(*info.lastLogin);
  const std::string name = PlayerNames::OneLine(info.displayName.empty() ? info.playerId : info.displayName);
  IPlayer* player = Friends::PlayerOf(info.playerId, name, isOnline);
  Friends::Me()->Friends().set(info.playerId, player);
  const bool isInSquad = Friends::Squad() && Friends::Squad()->Players().contains(info.playerId);
  player->SetName(name);
  // Offline wins over the squad: a member with no recent login is shown as Offline, not InSquad.
  player->SetNetworkState(!isOnline ? Offline : isInSquad ? InSquad : InMenu);
}

}  // namespace

void PlayFabGetFriendsRequest::Do() {
  PlayFabRequestBase::Do();
  before_.clear();
  if (MyPlayer()) {
    for (const auto& [id, player] : MyPlayer()->Friends()) before_.insert(id);
  }
  Backend().GetFriends(MyAuthenticationContext(), {this, &PlayFabGetFriendsRequest::OnResult}, Failure());
}

// An id that was on neither list is a new friend and passes; only one that was there at sending
// and is gone now is held back.
bool PlayFabGetFriendsRequest::IsRemoved(const std::string& id) const {
  return before_.contains(id) && !MyPlayer()->Friends().contains(id);
}

void PlayFabGetFriendsRequest::OnResult(const std::vector<engine::FriendInfo>& friends) {
  if (IsDebug())
    DebugTools::Warning(DebugSubject::DEV1, "PlayFabGetFriendsRequest Success: {0}", friends.size());
  callback.CallGuarded(true);
  for (const engine::FriendInfo& info : friends) {
    if (MyPlayer() && !info.playerId.empty() && !IsRemoved(info.playerId))
      engine::Log::Guard(this, [&] { TakeOver(info); });
  }
  friendRequestNumber++;
  Friends::UpdateUI();
  OnSuccess();
}

}  // namespace Morvik
