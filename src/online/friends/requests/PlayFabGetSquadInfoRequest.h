#pragma once

#include <string>
#include <vector>

#include "online/friends/requests/FriendsRequestBase.h"

namespace Morvik {

class PlayFabRequestBase;

// Reads who is in the squad, and then the public record of each of them.
class PlayFabGetSquadInfoRequest : public FriendsRequestBase {
 public:
  std::string RequestName() override { return "GetSquadInfo"; }
  void Do() override;

 private:
  void OnResult(const std::vector<std::string>& members);
  void TakeOver(const std::vector<std::string>& members);
  Routine ReadMembers();

  std::string squadId_;  // that was asked for
  std::vector<Ref<PlayFabRequestBase>> requests_;
  bool isReading_ = false;
};

}  // namespace Morvik
