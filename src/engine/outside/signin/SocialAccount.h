#pragma once

#include <string>
#include <vector>

#include "engine/outside/signin/SignIn.h"

namespace engine {

// The player's account in a social network: Client::Current().Of<SocialAccount>().
class SocialAccount : public SignIn {
 public:
  SocialAccount() : SignIn(LoginKind::Facebook) {}

  // A user who agrees grants all the permissions.
  void LogIn(std::vector<std::string> permissions, Event<bool> result) {
    permissions_ = std::move(permissions);
    Authenticate(std::move(result));
  }
  const std::vector<std::string>& Permissions() const { return permissions_; }
  const std::string& AccessToken() const { return Proof(); }

 private:
  std::vector<std::string> permissions_;
};

}  // namespace engine
