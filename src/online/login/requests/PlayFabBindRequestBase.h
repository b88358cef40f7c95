#pragma once

#include <string>

#include "core/services/StaticType.h"
#include "online/backend/PlayFabRequestBase.h"
#include "online/login/DeviceLogin.h"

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
  // These send what stands under the key in the sign-in's data. A login leads to the account that this device
  // plays, also when the sign-in is new or has come to belong to another one. Only for a device without any
  // account it makes one.
  void LogIn(engine::LoginKind kind, std::string_view key);
  void LinkAccount(engine::LoginKind kind, std::string_view key, bool forceLink);

  // Finds the accounts that the sign-in and this device lead to.
  void FindAccounts(engine::LoginKind kind, std::string_view key, const engine::Event<>& found,
                    const engine::Backend::OnError& onError);

  const StaticType authSystem;
  Ref<Dictionary> authData;
  DeviceLogin::Sessions ofSignIn, ofDevice;  // the first of a device is its current one

 private:
  void OnLinkSuccess(const engine::Done&) { OnSuccess(); }
  bool LeadsElsewhere() const;

  engine::Backend::OnResult<engine::LoginResult> onSuccess_;
  engine::Event<const engine::BackendError*> onError_;
};

}  // namespace Morvik
