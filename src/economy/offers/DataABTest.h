#pragma once

#include "data/records/DataCollectionOf.h"
#include "economy/offers/ReferenceABTest.h"

namespace Morvik {

// The player's group in a test. It is drawn at his very first start; for a test that comes later, only the
// remote settings can choose one.
class DataABTest : public Data {
 public:
  ReferenceABTest* Reference() override { return As<ReferenceABTest>(Data::Reference()); }

  // The choice is final.
  bool Applied() const { return applied_; }
  // The id of a variant that was drawn, the place of one that was chosen remotely.
  int64_t Item() const { return item_; }
  // Chooses the variant at the place that the first int32 names, unless one is applied.
  void Set(const Params& parameters) override;

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;

 private:
  bool IsNewPlayer();
  void Write(const ABTestItem& variant);

  bool applied_ = false;
  int64_t item_ = 0;
};

// In a profile it stands behind the collections to which its tests write.
class DataABTests : public DataCollectionOf<DataABTest, ReferenceType::Tests> {};

}  // namespace Morvik
