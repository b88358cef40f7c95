#pragma once

#include <cstdint>
#include <string>

#include "data/records/Data.h"
#include "data/records/DataCollectionOf.h"
#include "projects/crowd/data/grades/ReferenceObjectGrade.h"

namespace Morvik {

// How far the player has upgraded one thing on the map.
class DataObjectGrade : public Data {
 public:
  // Neither is saved.
  bool LevelUpProcess = false;  // a timed upgrade runs
  int64_t SpeedUpCount = 0;

  ReferenceObjectGrade* Reference() override { return As<ReferenceObjectGrade>(Data::Reference()); }
  int64_t Grade() const { return grade_; }
  void SetGrade(int64_t grade) { grade_ = grade; }
  bool Bought() const { return grade_ >= 0; }
  bool MaxLevel();
  ReferenceGrade* CurrentGrade();
  ReferenceGrade* NextGrade();
  // For players: the seconds of the current grade, else what it is that grows.
  std::string Description();

  // Starts an upgrade, also where the price can't be paid: a watched advert may stand in for it.
  bool LevelUp(IPayer* payer);
  // The same, and it is complete at once.
  bool InstantUpgrade(IPayer* payer);
  void OnGradeUp();

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  int64_t grade_ = 0;
};

class DataObjectsGrade : public DataCollectionOf<DataObjectGrade, ReferenceType::Entities> {};

}  // namespace Morvik
