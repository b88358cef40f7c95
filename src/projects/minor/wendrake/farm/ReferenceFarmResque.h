#pragma once

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "economy/prices/ReferencePriceGeometryProgression.h"

namespace Morvik {

// The animals' farm. Each upgrade costs `q` times as much as the one before.
class ReferenceFarmResque : public Reference {
 public:
  Ref<ReferencePriceGeometryProgression> price;

  ReferencePriceGeometryProgression* Price() const { return price; }

  static void Describe(engine::Type& type);
};

class ReferenceFarmsResque : public ReferenceCollectionOf<ReferenceFarmResque, ReferenceType::Farm> {};

}  // namespace Morvik
