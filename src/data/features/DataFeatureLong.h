#pragma once

#include "data/features/DataFeature.h"
#include "data/features/ReferenceFeatureLong.h"

namespace Morvik {

class DataLong;

// A feature that a counter opens. Until that has been shown, it tells of each change of the counter.
class DataFeatureLong : public DataFeature {
 public:
  ReferenceFeatureLong* Reference() override { return As<ReferenceFeatureLong>(Data::Reference()); }

  void Subscribe() override;
  bool Opened(IPayer* payer) override;

 private:
  DataLong* Counter();
  void Check();
};

class DataFeaturesLong : public DataCollectionOf<DataFeatureLong, ReferenceType::Features> {};

}  // namespace Morvik
