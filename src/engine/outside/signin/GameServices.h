#pragma once

#include <string>
#include <vector>

#include "engine/outside/signin/SignIn.h"

namespace engine {

// The game services of an Android phone: Client::Current().Of<GameServices>().
class GameServices : public SignIn {
 public:
  struct Configuration {
    bool requestServerAuthCode = false;
    bool forceRefresh = false;
    std::vector<std::string> scopes;
  };

  GameServices() : SignIn(LoginKind::Google) {}

  Configuration configuration;
  bool debugLog = false;

  // From now on they sign in the platform's local user.
  void Activate();
  // Empty unless the configuration asks for it.
  std::string ServerAuthCode() const { return configuration.requestServerAuthCode ? Proof() : ""; }
};

}  // namespace engine
