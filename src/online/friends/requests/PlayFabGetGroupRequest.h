#pragma once

#include <string>

#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// Asks for the groups of the player's account, and keeps nothing of the answer.
class PlayFabGetGroupRequest : public PlayFabRequestBase {
 public:
  std::string RequestName() override { return "GetGroup"; }
  void Do() override;
};

}  // namespace Morvik
