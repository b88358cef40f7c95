#pragma once

#include <string>

#include "engine/objects/Dictionary.h"

namespace Morvik {

// What the economy tells the world outside. Without the service, nothing is told.
class Reports {
 public:
  static void SendEvent(const std::string& name, Dictionary values);
  // A function of the backend, whose answer nobody waits for.
  static void RunScript(const std::string& name, Dictionary payload);
};

}  // namespace Morvik
