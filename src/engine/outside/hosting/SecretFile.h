#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace engine {

// A file with a secret, for its owner's eyes only.
class SecretFile {
 public:
  // What is in the file; `make` gives that of a new one. Of several programs that start at once, one makes it
  // for all. Raises an error when it can be neither read nor made, or is empty.
  static std::string ReadOrMake(const std::string& path, const std::function<std::string()>& make);
  // Whenever the program is killed, the file holds its old or its new secret. Raises an error on failure.
  static void Replace(const std::string& path, std::string_view secret);
};

}  // namespace engine
