#pragma once

#include "economy/rewards/ReferenceRewardRandom.h"

namespace Morvik {

// The row of prizes that runs past the player when a box is opened, with its winner chosen beforehand. Units
// among the prizes have a tier: the amount of the player's record of them.
class PrizeStrip {
 public:
  using Entries = std::vector<Ref<ReferenceRewardRandom>>;

  // From copies of the table's rows. Every seventh opening wins a unit of tier 3, every tenth one of tier 4.
  PrizeStrip(ReferenceRewardsRandom* table, double openedSoFar);

  // Empty, and -1, when no row can win.
  const Entries& Prizes() const { return entries_; }
  int32_t WinnerIndex() const { return winnerIndex_; }

 private:
  void Deal(ReferenceRewardRandom* row);
  // None when no entry has a chance.
  ReferenceRewardRandom* ChooseWinner(double openedSoFar);
  void ArrangeAround(ReferenceRewardRandom* winner);

  Entries entries_;
  Entries tier3_;
  Entries tier4_;
  int32_t winnerIndex_ = -1;
};

}  // namespace Morvik
