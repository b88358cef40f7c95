#pragma once

#include "projects/crowd/data/objects/DataObjectCrowd.h"
#include "projects/crowd/data/objects/ReferenceUnitCrowd.h"

namespace Morvik {

// A look of the player's crowd.
class DataUnitCrowd : public DataObjectCrowd {
 public:
  ReferenceUnitCrowd* Reference() override { return As<ReferenceUnitCrowd>(Data::Reference()); }
  // Whether a look may be paid now; one that is not on offer can't be.
  bool CheckPay(IPrice* price, IPayer* payer, int64_t count) override;
};

// Current() is what the crowd wears.
class DataUnitsCrowd : public DataSelectableObjectsOf<DataUnitCrowd, ReferenceType::Units, DataObjectsCrowd> {
 public:
  // The look of people who belong to nobody; none without one in the catalogue.
  DataUnitCrowd* Neutral();
};

}  // namespace Morvik
