#pragma once

#include <vector>

#include "engine/outside/backend/Backend.h"

namespace Morvik {

// This device as a way into accounts. It may lead to several; a login by its id finds the last one that was
// made current here.
class DeviceLogin {
 public:
  using Sessions = std::vector<engine::BackendSession>;

  // Into its current account. It makes one when there is none.
  static void LogIn(engine::Backend::OnResult<engine::LoginResult> result, engine::Backend::OnError error);
  // Sessions for its accounts, the current one first.
  static void FindAccounts(engine::Backend::OnResult<Sessions> result, engine::Backend::OnError error);
  static void MakeCurrent(const engine::BackendSession& account,
                          engine::Backend::OnResult<engine::Done> result, engine::Backend::OnError error);
  // Makes another account for it, which becomes the current one.
  static void AddAccount(const engine::Backend::OnResult<engine::LoginResult>& result,
                         const engine::Backend::OnError& error);
};

}  // namespace Morvik
