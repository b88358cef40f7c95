#pragma once

#include "online/backend/cloud/ItemFunctions.h"

namespace Morvik {

// The backend's side of a match's rewards. The device has paid them already, and the next login sets the
// player's records to what the backend keeps, so both must arrive at the same amounts. What the device says
// of the day's tasks counts as far as they were collected here.
class MatchFunctions {
 public:
  using Call = engine::store::FunctionCall;

  // Copies what it needs from the references of the current client.
  explicit MatchFunctions(const CloudRules& rules);

  // Grants money, the loot box and cards, and adds the points to the team's leaderboard.
  std::string BattleResult(Call& call) const;
  // Remembers that a daily task was collected: six or more of them raise the day's rewards.
  static void CountTask(Call& call);

 private:
  double Modifier(Call& call) const;

  const ItemFunctions leaderboards_;
  engine::Map<std::string, std::string> cards_;  // by character
  engine::Map<std::string, double> boxCosts_;    // cheapest first
  std::string currency_;
  double dayLength_ = 0;  // of tasks, in seconds
};

}  // namespace Morvik
