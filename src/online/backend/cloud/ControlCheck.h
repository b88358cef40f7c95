#pragma once

#include <optional>
#include <string>

#include "engine/outside/backend/store/FunctionCall.h"

namespace Morvik {

// Compares the control values that a client reports with what the backend keeps. One of which it keeps
// nothing is the device's own affair.
class ControlCheck {
 public:
  // None while they agree. Else all that the backend keeps: "Currencies" by their codes, "Cards" by the ids
  // of their resources, and the levels of the "Characters" by their names.
  static std::optional<std::string> Verdict(engine::store::FunctionCall& call);
};

}  // namespace Morvik
