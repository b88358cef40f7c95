#pragma once

#include "engine/outside/signin/SignIn.h"

namespace engine {

// The platform's own user: Client::Current().Of<LocalUser>().
class LocalUser : public SignIn {
 public:
  LocalUser() : SignIn(LoginKind::GameCenter) {}

  // Who signs the player in for the platform: itself, until other game services take its place.
  SignIn& Provider() { return *provider_; }
  void SetProvider(SignIn& provider) { provider_ = &provider; }

 private:
  SignIn* provider_ = this;
};

}  // namespace engine
