#pragma once

#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// Reports the player's control values, and learns what others have done: his squad, its members, his invites.
class PlayFabPeriodicRequest : public PlayFabRequestBase {
 public:
  std::string RequestName() override { return "Periodic"; }
  void Do() override;
  // The data is none when the function has returned no object.
  void OnResult(bool result, Dictionary* data);

 private:
  // The backend has found the control values wrong: its own take their place.
  static void AcceptVerdict(Dictionary* verdict);
  void UpdateSquad(IPlayer* me, Dictionary* data);
  // Whether they have changed.
  static bool UpdateInvites(Dictionary* data);

  std::string squadId_;  // the player's when he asked
};

}  // namespace Morvik
