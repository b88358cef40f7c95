#pragma once

#include "core/services/StaticType.h"
#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// Base of the requests that take a sign-in from the account. Nobody has to sign in for that.
class PlayFabUnBindRequestBase : public PlayFabRequestBase {
 public:
  explicit PlayFabUnBindRequestBase(StaticType authSystem) : authSystem(authSystem) {}

  // Notes the sign-in as no longer linked.
  void OnSuccess() override;

 protected:
  // All of a Do.
  void Unlink(engine::LoginKind kind);

  const StaticType authSystem;

 private:
  void OnLinkSuccess(const engine::Done&) { OnSuccess(); }
};

}  // namespace Morvik
