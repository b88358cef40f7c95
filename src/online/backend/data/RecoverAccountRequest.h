#pragma once

#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// Offers all that the backend keeps, as the device has it, to one that may have lost its own; AccountRecovery
// decides. It must come before every request that writes the backend's into the records.
class RecoverAccountRequest : public PlayFabRequestBase {
 public:
  // After a login: whether the device's records are those of another account, or of this outdated one.
  static bool IsDue();
  // The same offer while the game runs, for the backend may have gone back since the login.
  static void CatchUp(const engine::Event<>& recovered);
  // After its success: the device's progress belongs to another account, which the backend knows and this
  // device can't open any more. What comes next would overwrite it.
  bool IsLockedOut() const { return isLockedOut_; }

  std::string RequestName() override { return "RecoverAccount"; }
  void Do() override;

 private:
  void OnResult(bool result, Dictionary* answer);

  bool isLockedOut_ = false;
};

}  // namespace Morvik
