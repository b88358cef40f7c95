#pragma once

#include <string>

#include "core/services/StaticType.h"
#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// Base of the requests that need a sign-in first: the logins with one, and its links to the account.
class PlayFabBindRequestBase : public PlayFabRequestBase {
 public:
  explicit PlayFabBindRequestBase(StaticType authSystem) : authSystem(authSystem) {}
  // For a login, whose result goes straight to the callbacks. A sign-in that fails is a failure without an
  // error.
  PlayFabBindRequestBase(engine::Backend::OnResult<engine::LoginResult> onSuccess,
                         engine::Event<const engine::BackendError*> onError, StaticType authSystem)
      : authSystem(authSystem), onSuccess_(std::move(onSuccess)), onError_(std::move(onError)) {}

  void Do() override;
  // Notes the sign-in as linked.
  void OnSuccess() override;
  void OnFailure(const engine::BackendError* error) override;
  virtual void SendToServer() {}
  virtual void OnAuthentification(Dictionary* data);

 protected:
  // Both send what stands under the key in the sign-in's data.
  void LogIn(engine::LoginKind kind, std::string_view key);
  void LinkAccount(engine::LoginKind kind, std::string_view key, bool forceLink);

  const StaticType authSystem;
  Ref<Dictionary> authData;

 private:
  void OnLinkSuccess(const engine::Done&) { OnSuccess(); }

  engine::Backend::OnResult<engine::LoginResult> onSuccess_;
  engine::Event<const engine::BackendError*> onError_;
};

}  // namespace Morvik
