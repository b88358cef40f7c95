#pragma once

#include <string>

#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// The type is "Friend" or "Squad". It is sent once. A player who finds no place in the squad hears so.
class PlayFabInviteAcceptRequest : public PlayFabRequestBase {
 public:
  PlayFabInviteAcceptRequest(std::string playFabId, std::string type)
      : playFabId_(std::move(playFabId)), type_(std::move(type)) {}

  std::string RequestName() override { return "PlayFabInviteAccept"; }
  void Do() override;

 private:
  void OnSquadAnswer(bool result, Dictionary* data);

  const std::string playFabId_, type_;
};

}  // namespace Morvik
