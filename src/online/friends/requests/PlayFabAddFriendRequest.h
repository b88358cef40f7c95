#pragma once

#include <string>

#include "engine/objects/Text.h"
#include "engine/outside/backend/BackendResults.h"
#include "online/friends/requests/FriendsRequestBase.h"

namespace Morvik {

// Puts a player on the list of friends, and asks him to do the same.
class PlayFabAddFriendRequest : public FriendsRequestBase {
 public:
  // An id may have been typed, so small letters and blanks around it don't matter.
  explicit PlayFabAddFriendRequest(const std::string& playfabId)
      : playfabId_(engine::Text::ToUpper(engine::Text::Trim(playfabId))) {}

  std::string RequestName() override { return "AddFriend"; }
  void Do() override;
  void OnFailure(const engine::BackendError* error) override;

 private:
  void OnResult(const bool& created);

  const std::string playfabId_;
};

}  // namespace Morvik
