#pragma once

#include <string>
#include <vector>

#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// Writes entries of the player's data that every player may read.
class PlayfabSetUserInfoRequest : public PlayFabRequestBase {
 public:
  PlayfabSetUserInfoRequest(engine::TextMap data, std::vector<std::string> keysToRemove)
      : data_(std::move(data)), keysToRemove_(std::move(keysToRemove)) {}

  std::string RequestName() override;
  void Do() override;

 private:
  const engine::TextMap data_;
  const std::vector<std::string> keysToRemove_;
};

}  // namespace Morvik
