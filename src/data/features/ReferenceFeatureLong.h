#pragma once

#include "data/features/ReferenceFeature.h"
#include "data/references/ReferenceGetter.h"

namespace Morvik {

// A feature that opens when a counter reaches a target.
class ReferenceFeatureLong : public ReferenceFeature {
 public:
  ReferenceGetter dataLong;
  int64_t target = 1;

  static void Describe(engine::Type& type);
};

class ReferenceFeaturesLong : public ReferenceCollectionOf<ReferenceFeatureLong, ReferenceType::Features> {};

}  // namespace Morvik
