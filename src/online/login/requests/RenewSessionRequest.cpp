#include "online/login/requests/RenewSessionRequest.h"

#include <algorithm>

#include "online/backend/data/RecoverAccountRequest.h"

namespace Morvik {

void RenewSessionRequest::Do() {
  PlayFabRequestBase::Do();
  DeviceLogin::FindAccounts({this, &RenewSessionRequest::OnFound}, Failure());
}

void RenewSessionRequest::OnFound(const DeviceLogin::Sessions& sessions) {
  const auto own = std::ranges::find(sessions, MyPlayFabId(), &engine::BackendSession::playerId);
  // An account that is gone needs a start of the game, which may ask the player.
  if (own == sessions.end()) return OnFailure(nullptr);
  Shared().session = *own;
  Backend().kept.LogIn(*own);
  // Behind the calls that have waited, since the device's holdings include what they change.
  RecoverAccountRequest::CatchUp(OnRecovered);
  OnSuccess();
}

}  // namespace Morvik
