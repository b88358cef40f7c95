#pragma once

#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// Reads which versions of the client the title accepts, and the numbers by which it tunes the game.
class PlayfabStartRequestData : public PlayFabRequestBase {
 public:
  std::string RequestName() override { return "StartRequestData"; }
  void Do() override;

 private:
  void OnResult(const engine::TextMap& data);
};

}  // namespace Morvik
