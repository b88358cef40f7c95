#pragma once

#include "data/records/DataCollectionOf.h"
#include "projects/minor/plimsk/data/ReferenceUnitPlimsk.h"

namespace Morvik {

// The player's side of a skin.
class DataUnitPlimsk : public Data {
 public:
  ReferenceUnitPlimsk* Reference() override { return As<ReferenceUnitPlimsk>(Data::Reference()); }

  // The rolling piece wears it.
  bool IsCurrent() const { return isCurrent_; }
  // Tells nobody: the collection does that for all.
  void SetCurrent(bool value) { isCurrent_ = value; }
  bool IsOwn() const { return isOwn_; }
  void SetOwn();

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;

 private:
  bool isCurrent_ = false;
  bool isOwn_ = false;
};

class DataUnitsPlimsk : public DataCollectionOf<DataUnitPlimsk, ReferenceType::Units> {
 public:
  // The first one that is marked so, or none.
  DataUnitPlimsk* Current();
  void SetCurrent(DataUnitPlimsk* skin);
  // So many of them bring another skin.
  static int64_t PaintedBoards();
};

}  // namespace Morvik
