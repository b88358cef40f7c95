#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/outside/backend/store/FunctionCall.h"
#include "online/backend/cloud/CloudRules.h"

namespace Morvik {

// The cloud function "RecoverAccount": a backend that has lost what it kept for a player takes it from his
// device, instead of overwriting it there. It does so only for
//
//   - an account that has gone back to an earlier copy of the store, once from each device whose "Changes"
//     that copy doesn't outdo, or
//   - an account that has nothing yet, once, when the store doesn't know the "Former" one of the device.
//
// "Currencies" are by code; "Items", "Characters" and the "States" of records (IServerState) are by id.
// The backend picks out those that it keeps. The answer says whether it has "Recovered" anything, and whether
// the "FormerExists".
class AccountRecovery {
 public:
  using Call = engine::store::FunctionCall;

  // With the currencies and characters of the game that is running. `own` takes back what only this game's
  // functions keep.
  static void AddTo(engine::Backend& backend, const CloudRules& rules, std::function<void(Call&)> own = {});

 private:
  std::string Run(Call& call) const;
  void RecoverGrades(Call& call) const;

  CloudRules rules_;
  std::vector<std::string> currencies_;  // their codes
  std::vector<std::string> characters_;  // their ids
  std::function<void(Call&)> own_;
};

}  // namespace Morvik
