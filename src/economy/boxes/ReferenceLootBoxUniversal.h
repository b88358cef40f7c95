#pragma once

#include "economy/rewards/ReferenceRewardRandom.h"
#include "economy/timers/ReferenceTimeComplete.h"

namespace Morvik {

// A box that unlocks with time. An item of the backend's inventory overwrites its timer, its speed-ups and
// its cost.
class ReferenceLootBoxUniversal : public ReferenceTimeComplete {
 public:
  // What it is worth. With 0, the boxes that the backend reports are unlocked.
  double cost = 1000;
  Ref<ReferenceRewardsRandom> rewards = New<ReferenceRewardsRandom>();

  double Cost() const { return cost; }
  ReferenceRewardsRandom* Rewards() const { return rewards; }
  // Its timer is so short that it is granted unlocked.
  bool IsInstant() const { return priceTime->Seconds() < 2; }

  static void Describe(engine::Type& type);

 private:
  void CheckContent(engine::Faults& faults);
};

class ReferenceLootBoxesUniversal
    : public ReferenceCollectionOf<ReferenceLootBoxUniversal, ReferenceType::LootBoxes> {
 public:
  // Windows let only one box unlock at a time.
  bool uniqBoxUnlock = true;

  bool UniqBoxUnlock() const { return uniqBoxUnlock; }
  Dictionary* Serialize() override;
  void Deserealize(Dictionary* dictionary) override;

  static void Describe(engine::Type& type);

 private:
  void CheckContent(engine::Faults& faults);
};

}  // namespace Morvik
