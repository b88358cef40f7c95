#pragma once

#include <string>

namespace engine {

// The secret of this machine's user, from which all his sign-ins at servers are made. Without it he is a new
// player there, so the file "user.key" has a second copy beside it.
class UserKey {
 public:
  // Makes the key at the first start. A file that is damaged or gone is restored from its copy; one that was
  // put there on purpose, to be the same user on another machine, takes the copy's place. The current
  // client's player is told of what was restored or lost. Raises an error when the key can be neither read
  // nor kept.
  static std::string Load(const std::string& folder);
};

}  // namespace engine
