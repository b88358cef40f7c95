#pragma once

#include <stdexcept>
#include <string>

namespace engine {

// Raised by a member of an interface that a class doesn't provide: `throw
// NotImplemented("GameManager::End")`.
class NotImplemented : public std::logic_error {
 public:
  explicit NotImplemented(const std::string& member) : std::logic_error(member + " is not implemented") {}
};

}  // namespace engine
