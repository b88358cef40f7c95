#pragma once

#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// Reads the name of the account and its linked sign-ins.
class PlayfabGetAccountInfoRequest : public PlayFabRequestBase {
 public:
  std::string ToString() override { return PlayFabRequestBase::ToString() + ": " + displayName; }
  std::string RequestName() override { return "GetAccountInfo"; }
  void Do() override;

 private:
  void OnResult(const engine::AccountInfo& account);
};

}  // namespace Morvik
