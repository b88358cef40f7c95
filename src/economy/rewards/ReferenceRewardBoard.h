#pragma once

#include "economy/prices/ReferencePrice.h"

namespace Morvik {

class IBoardSlots;
class ReferenceRewardUniversal;

// Base of the rewards that enlarge the board of a merge game. They don't call back.
class ReferenceRewardBoard : public ReferencePrice {
 public:
  using ReferencePrice::ReferencePrice;

 protected:
  // None in a game without one.
  static IBoardSlots* Board(IPayer* payer);
  int64_t WholeAmount(IPayer* payer);
  // As a reward in a slot's record, which reads a negative amount as places on the track.
  ReferenceRewardUniversal* AsSlotReward(double signedAmount);
};

// More slots on the board.
class ReferenceRewardSlot : public ReferenceRewardBoard {
 public:
  using ReferenceRewardBoard::ReferenceRewardBoard;

  std::string PriceType() override { return "reward.slot"; }
  // Only its own.
  std::string Icon() override { return icon; }
  void Do(IPayer* payer, const engine::Event<bool>& callback, int64_t count) override;
  void Return(IPayer* payer) override;
  ReferenceRewardUniversal* ToUniversal() { return AsSlotReward(amount); }
  ReferenceRewardSlot* Clone() override { return New<ReferenceRewardSlot>(Serialize()); }
};

// More places on the track.
class ReferenceRewardSpawn : public ReferenceRewardBoard {
 public:
  using ReferenceRewardBoard::ReferenceRewardBoard;

  std::string PriceType() override { return "reward.spawn"; }
  void Do(IPayer* payer, const engine::Event<bool>& callback, int64_t count) override;
  void Return(IPayer* payer) override;
  ReferenceRewardUniversal* ToUniversal() { return AsSlotReward(-amount); }
  ReferenceRewardSpawn* Clone() override { return New<ReferenceRewardSpawn>(Serialize()); }
};

}  // namespace Morvik
