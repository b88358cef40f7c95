#pragma once

#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// Base of the logins by the id of the device. They answer to the callbacks, and never end themselves.
class PlayFabLoginDevice : public PlayFabRequestBase {
 public:
  using PlayFabRequestBase::Do;
  void Do(engine::Backend::OnResult<engine::LoginResult> onSuccess, engine::Backend::OnError onError);

 protected:
  virtual engine::LoginKind Kind() const = 0;
};

}  // namespace Morvik
