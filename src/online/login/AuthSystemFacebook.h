/*
 * Swaps the base class's local user for a social account, which has its own login call and is
 * signed out on unlinking.
 */
#pragma once

#include "online/login/AuthSystemBase.h"

namespace Morvik {

// Signs in with Facebook.
class AuthSystemFacebook : public AuthSystemBase {
 public:
  Morvik::StaticType StaticType() override { return StaticType::AuthSystemFacebook; }
  void Authentification(const engine::Event<Dictionary*>& onResult) override;
  void SetAuthentificated(bool value) override;

 protected:
  engine::SignIn& Account() override;

 private:
  void AuthCallback(bool result);
};

}  // namespace Morvik
