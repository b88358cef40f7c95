#pragma once

#include <string>

#include "engine/outside/backend/BackendResults.h"
#include "online/friends/requests/FriendsRequestBase.h"

namespace Morvik {

// The friend leaves the local list at once, whatever the backend answers.
class PlayFabRemoveFriendRequest : public FriendsRequestBase {
 public:
  explicit PlayFabRemoveFriendRequest(std::string playfabId) : playfabId_(std::move(playfabId)) {}

  std::string RequestName() override { return "AddFriend"; }
  void Do() override;

 private:
  void OnResult(const engine::Done&);

  const std::string playfabId_;
};

}  // namespace Morvik
