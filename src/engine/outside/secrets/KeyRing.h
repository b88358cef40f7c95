#pragma once

#include <optional>
#include <string>

#include "engine/objects/Map.h"

namespace engine {

// Where a client keeps passwords: Client::Current().Of<KeyRing>(). Like the Device it begins as an imaginary
// one, which forgets everything with its client. Connected, it is the key ring of the desktop; a machine
// without one remembers nothing.
class KeyRing {
 public:
  // Empty when there is none of this name.
  std::string Read(const std::string& name);
  // An empty one is removed. False when it couldn't be kept.
  bool Write(const std::string& name, const std::string& password);

  // For a client that a person plays. Passwords of different owners, such as data folders, are kept apart.
  void Connect(std::string owner) { owner_ = std::move(owner); }

 private:
  std::optional<std::string> owner_;
  Map<std::string, std::string> imaginary_;
};

}  // namespace engine
