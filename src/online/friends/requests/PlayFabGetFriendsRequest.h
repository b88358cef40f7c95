#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <vector>

#include "engine/outside/backend/BackendResults.h"
#include "online/friends/requests/FriendsRequestBase.h"

namespace Morvik {

// Brings the backend's list of friends into the local player's. It takes nobody off that.
class PlayFabGetFriendsRequest : public FriendsRequestBase {
 public:
  int32_t friendRequestNumber = 0;  // lists that were handled

  std::string RequestName() override { return "GetFriends"; }
  void Do() override;

 private:
  void OnResult(const std::vector<engine::FriendInfo>& friends);
  // The player has taken him off the list since the request was sent.
  bool IsRemoved(const std::string& id) const;

  std::set<std::string> before_;  // who was on the list then
};

}  // namespace Morvik
