#pragma once

#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

// Sets all that the backend keeps of the player's things to what it has, as a login does. It repeats itself
// until that has succeeded.
class ReadHoldingsRequest : public PlayFabRequestBase {
 public:
  std::string RequestName() override { return "ReadHoldings"; }
  void Do() override;

 private:
  void OnWorkshop(const engine::TextMap& data);
  void ReadInventory();
  void ReadCharacters();
  void TryAgain() { DoDelayed(2); }
};

}  // namespace Morvik
