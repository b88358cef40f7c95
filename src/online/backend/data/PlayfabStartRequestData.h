#pragma once

#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// Reads which versions of the client the title accepts.
class PlayfabStartRequestData : public PlayFabRequestBase {
 public:
  std::string RequestName() override { return "StartRequestData"; }
  void Do() override;

 private:
  void OnResult(const engine::TextMap& data);
};

}  // namespace Morvik
