#pragma once

#include <string>

#include "core/services/StaticType.h"
#include "data/references/ReferenceGetter.h"
#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// Logs in with a sign-in, or as a guest by the id of the device. Then it fetches the token for the room
// service.
class PlayFabLoginRequest : public PlayFabRequestBase {
 public:
  explicit PlayFabLoginRequest(StaticType authSystem) : authSystem_(authSystem) {}

  ReferenceGetter playerIdref{ReferenceType::Strings, "strings.playerId"};
  // Before the request reports its success.
  engine::Backend::OnResult<engine::LoginResult> OnCompleteLogin;

  std::string ToString() override { return PlayFabRequestBase::ToString() + " " + MyPlayFabId(); }
  std::string RequestName() override { return "Login"; }
  void Do() override;
  void OnFailure(const engine::BackendError* error) override;
  // It has failed only because the backend couldn't be reached.
  bool IsUnreachable() const { return isUnreachable_; }
  void OnLoginSuccess(const engine::LoginResult& result);
  // Whoever is logged in gets another token for the room service. `done` hears whether that has succeeded.
  static void RenewPhotonToken(const engine::Event<bool>& done);

 private:
  void LogInByDevice();
  void RequestPhotonToken(const engine::LoginResult& result);
  void AuthenticateWithPhoton(const std::string& token);
  void OnFailurePhoton(const engine::BackendError& error);

  const StaticType authSystem_;
  std::string playFabPlayerIdCache_;
  engine::Event<bool> photonAnswered_;
  bool isUnreachable_ = false;
};

}  // namespace Morvik
