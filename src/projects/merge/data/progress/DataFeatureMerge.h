#pragma once

#include "data/features/DataFeature.h"
#include "data/features/ReferenceFeatureMerge.h"

namespace Morvik {

class ReferenceFeaturesMerge : public ReferenceCollectionOf<ReferenceFeatureMerge, ReferenceType::Features> {
};

// A part of the game that belongs to a level of units. Until it has been shown, it tells of each change of
// the unit of that level.
class DataFeatureMerge : public DataFeature {
 public:
  ReferenceFeatureMerge* Reference() override { return As<ReferenceFeatureMerge>(Data::Reference()); }

  void Subscribe() override;
  bool Opened(IPayer* payer) override;

 private:
  void OnChangedUnit();
};

class DataFeaturesMerge : public DataCollectionOf<DataFeatureMerge, ReferenceType::Features> {};

}  // namespace Morvik
