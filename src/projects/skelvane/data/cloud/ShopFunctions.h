#pragma once

#include <string>

#include "engine/outside/backend/store/FunctionCall.h"
#include "projects/skelvane/data/cloud/ShopTerms.h"

namespace Morvik {

// The cloud functions of the shop, the loot boxes and the leaderboards. Except for the content of a box,
// which is drawn here, the client has done each step already, and they take or grant the same.
class ShopFunctions {
 public:
  using Call = engine::store::FunctionCall;

  explicit ShopFunctions(ShopTerms terms) : terms_(std::move(terms)) {}

  std::string UseAction(Call& call) const;
  std::string StartUnlock(Call& call) const;
  // For the start: an unlocking that began while the clock was ahead begins now.
  static void CorrectUnlocks(Call& call);
  // Clients also send it before they finish a box for money, when no speed-up may be left.
  std::string SpeedUpUnlock(Call& call) const;
  // Takes the price that is sent, within the box's own limits.
  std::string CompleteUnlock(Call& call) const;
  // Also for a social page, which is an item with one use.
  std::string OpenLootBox(Call& call) const;
  // Grants the rewards of a rank, once for each rank and account.
  std::string GetLevelUpReward(Call& call) const;
  // For the start: grants the prizes of the leaderboards that have been reset since the last one.
  void PayPlaces(Call& call) const;

 private:
  const ShopTerms::Box& BoxOf(Call& call) const;

  const ShopTerms terms_;
};

}  // namespace Morvik
