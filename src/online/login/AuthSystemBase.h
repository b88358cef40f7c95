#pragma once

#include "core/services/StaticBehaviour.h"
#include "data/references/ReferenceGetter.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Type.h"
#include "online/login/IAuth.h"

namespace engine {
class SignIn;
}  // namespace engine

namespace Morvik {

// Base of the sign-in services. By itself it signs in the platform's local user.
class AuthSystemBase : public StaticBehaviour, public virtual IAuth {
 public:
  // Whether the account is linked to this sign-in.
  ReferenceGetter boolBind{ReferenceType::Bools, "bools.auth.google"};

  void Authentification(const engine::Event<Dictionary*>& onResult) override;
  void Init() override {}
  void SetAuthentificated(bool value) override;
  Dictionary* GetAuthData() override { return authData; }

  static void Describe(engine::Type& type);

 protected:
  static engine::SignIn& LocalUser();
  // Whom it signs in.
  virtual engine::SignIn& Account() { return LocalUser(); }
  void OnLoginSuccess(bool value);
  void SendAuthentificated();

  engine::Event<Dictionary*> callback;
  const Ref<Dictionary> authData = New<Dictionary>();
};

}  // namespace Morvik
