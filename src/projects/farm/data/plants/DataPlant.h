#pragma once

#include "data/records/Data.h"
#include "projects/farm/data/plants/ReferencePlant.h"

namespace Morvik {

class FoundPart;

// How far the player has come with a plant. It starts locked. Four parts unlock it, and those of each level
// raise it to the next one.
class DataPlant : public Data {
 public:
  engine::Event<> OnPartUnlocked;
  engine::Event<> OnLevelUp;

  ReferencePlant* Reference() override { return As<ReferencePlant>(Data::Reference()); }
  // With the tables of the levels.
  ReferencePlants* CRef() { return As<ReferencePlants>(ReferenceCollection()); }

  // -1 while it is locked.
  int32_t Level() const { return level_; }
  bool Unlocked() const { return level_ >= 0; }
  // It has reached its level, and no part of the next one is found yet.
  bool Completed() const { return Unlocked() && unlockState_ == 0; }
  // The parts of the current level that are found, as bits.
  int64_t UnlockState() const { return unlockState_; }
  int32_t PartsCount();
  // No part is missing any more.
  bool IsAtLastLevel();
  Morvik::PlantType PlantType();
  // What its level multiplies earnings by; 0 while it is locked.
  double ProfitsLevelBonus() const { return profitsLevelBonus_; }

  // A part to find next: any of them, or only a missing one. At the last level all are duplicates.
  int32_t GetRandomUpgradable(bool fromAll, bool& duplicate);
  // Nothing for a part that is found already.
  void UpgradeAt(int32_t part);
  void UpgradeNTimes(int64_t count);
  // Finds one at random. A duplicate pays gems.
  FoundPart* FindPart(bool fromAll);
  // Unlocks it as it is.
  void ForceUnlock();
  // Moves up if all parts are found.
  void CheckLevel();
  void UpdateProfitsLevelBonus();
  // Finds as many parts as the reward has.
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;

 private:
  int32_t level_ = -1;
  int64_t unlockState_ = 0;
  double profitsLevelBonus_ = 1;
};

}  // namespace Morvik
