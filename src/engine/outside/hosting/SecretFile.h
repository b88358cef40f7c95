#pragma once

#include <functional>
#include <string>

namespace engine {

// A file with a secret that is made once, for its owner's eyes only.
class SecretFile {
 public:
  // What is in the file; `make` gives that of a new one. Of several programs that start at once, one makes it
  // for all. Raises an error when it can be neither read nor made, or is empty.
  static std::string ReadOrMake(const std::string& path, const std::function<std::string()>& make);
};

}  // namespace engine
