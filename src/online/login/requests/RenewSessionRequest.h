#pragma once

#include "online/backend/PlayFabRequestBase.h"
#include "online/login/DeviceLogin.h"

namespace Morvik {

// Finds a new session for the account that is played, whose last one is over. The player notices nothing.
class RenewSessionRequest : public PlayFabRequestBase {
 public:
  // The backend had gone back to an earlier state, and has now taken the device's money, items and grades.
  engine::Event<> OnRecovered;

  std::string RequestName() override { return "RenewSession"; }
  void Do() override;

 private:
  void OnFound(const DeviceLogin::Sessions& sessions);
};

}  // namespace Morvik
