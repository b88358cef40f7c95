#pragma once

#include <string>

#include "engine/outside/backend/BackendResults.h"
#include "online/friends/requests/FriendsRequestBase.h"

namespace Morvik {

// Puts a player on the list of friends, and asks him to do the same.
class PlayFabAddFriendRequest : public FriendsRequestBase {
 public:
  explicit PlayFabAddFriendRequest(std::string playfabId) : playfabId_(std::move(playfabId)) {}

  std::string RequestName() override { return "AddFriend"; }
  void Do() override;
  void OnFailure(const engine::BackendError* error) override;

 private:
  void OnResult(const bool& created);

  const std::string playfabId_;
};

}  // namespace Morvik
