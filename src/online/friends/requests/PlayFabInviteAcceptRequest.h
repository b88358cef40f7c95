#pragma once

#include <string>

#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// The type is "Friend" or "Squad". It is sent once, and waits for nothing.
class PlayFabInviteAcceptRequest : public PlayFabRequestBase {
 public:
  PlayFabInviteAcceptRequest(std::string playFabId, std::string type)
      : playFabId_(std::move(playFabId)), type_(std::move(type)) {}

  std::string RequestName() override { return "PlayFabInviteAccept"; }
  void Do() override;

 private:
  const std::string playFabId_, type_;
};

}  // namespace Morvik
