#pragma once

#include "core/services/StaticType.h"
#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// Base of the requests that take a sign-in from the account. Nobody has to sign in for that. First the device
// gets a way of its own into the account, since it may have come in by this sign-in.
class PlayFabUnBindRequestBase : public PlayFabRequestBase {
 public:
  explicit PlayFabUnBindRequestBase(StaticType authSystem) : authSystem(authSystem) {}

  // Notes the sign-in as no longer linked.
  void OnSuccess() override;
  void OnFailure(const engine::BackendError* error) override;

 protected:
  // All of a Do.
  void Unlink(engine::LoginKind kind);

  const StaticType authSystem;

 private:
  void OnLinkSuccess(const engine::Done&) { OnSuccess(); }
};

}  // namespace Morvik
