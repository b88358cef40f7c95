#pragma once

#include "engine/objects/Event.h"
#include "engine/outside/backend/BackendResults.h"
#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// A request that tells a callback how the backend has answered.
class FriendsRequestBase : public PlayFabRequestBase {
 public:
  engine::Event<bool> callback;

  void OnFailure(const engine::BackendError* error) override {
    callback(false);
    PlayFabRequestBase::OnFailure(error);
  }
};

}  // namespace Morvik
