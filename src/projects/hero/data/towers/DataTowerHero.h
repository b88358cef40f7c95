#pragma once

#include "data/records/DataCollectionOf.h"
#include "projects/hero/data/towers/ReferenceTowerHero.h"

namespace Morvik {

// The player's tower.
class DataTowerHero : public Data {
 public:
  ReferenceTowerHero* Reference() override { return As<ReferenceTowerHero>(Data::Reference()); }

  // How many blocks are built.
  int64_t Level() const { return level_; }
  void SetLevel(int64_t value) { level_ = value; }
  bool Max();
  // The block to build next, and the one after it. At the end both are the last one; none without blocks.
  ReferenceTowerGradeHero* CurrentGrade() { return GradeAt(level_); }
  ReferenceTowerGradeHero* NextGrade() { return GradeAt(level_ + 1); }

  // Built, or the next to be built. The last block stays unlocked, and never counts as upgraded: whether it
  // is built is seen from the level.
  bool Unlocked(ReferenceTowerGradeHero* grade);
  bool Upgraded(ReferenceTowerGradeHero* grade);
  // Unlocked, and the player can pay it.
  bool Available(ReferenceTowerGradeHero* grade, IPayer* payer);
  // Pays and builds the next block. False, with nothing changed, when it can't be paid or there is none.
  bool Upgrade(IPayer* payer);
  // As many blocks as the reward says.
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  int64_t GradesCount();
  ReferenceTowerGradeHero* GradeAt(int64_t place);

  int64_t level_ = 0;
};

class DataTowersHero : public DataCollectionOf<DataTowerHero, ReferenceType::Towers> {};

}  // namespace Morvik
