#pragma once

#include "data/records/DataCollectionOf.h"
#include "projects/minor/wendrake/farm/ReferenceFarmResque.h"

namespace Morvik::WENDRAKE {

// How far the player has built up a farm.
class DataFarmResque : public Data {
 public:
  ReferenceFarmResque* Reference() override { return As<ReferenceFarmResque>(Data::Reference()); }

  int64_t Level() const { return level_; }
  void SetLevel(int64_t level);
  // The price of the next level grows with it.
  int64_t PriceDependenceValue() override { return level_; }

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  int64_t level_ = 0;
};

class DataFarmsResque : public DataCollectionOf<DataFarmResque, ReferenceType::Farm> {};

}  // namespace Morvik::WENDRAKE
