#pragma once

#include <cstdint>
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
};

}  // namespace Morvik
