#pragma once

#include <string>

#include "engine/outside/backend/store/FunctionCall.h"
#include "online/backend/cloud/CloudRules.h"

namespace Morvik {

// The cloud function "RecoverAccount": a backend that has lost what it kept for a player takes his money,
// items and grades from his device, instead of overwriting them there. It does so once, and only for
//
//   - an account that has gone back to an earlier copy of the store, or
//   - an account that has nothing yet, when the store doesn't know the "Former" one of the device.
//
// "Currencies" are by code, "Items" and "Characters" by id; the backend picks out those that it keeps. The
// answer says whether it has "Recovered" anything, and whether the "FormerExists".
class AccountRecovery {
 public:
  static std::string Run(const CloudRules& rules, engine::store::FunctionCall& call);
};

}  // namespace Morvik
