/*
 * Narrows the records and the collection of crowd objects to effects, so that callers get the
 * effect types without casting.
 */
#pragma once

#include "projects/crowd/data/objects/DataObjectCrowd.h"
#include "projects/crowd/data/objects/ReferenceEffectCrowd.h"

namespace Morvik {

// An effect of the player's crowd.
class DataEffectCrowd : public DataObjectCrowd {
 public:
  ReferenceEffectCrowd* Reference() override { return As<ReferenceEffectCrowd>(Data::Reference()); }
};

class DataEffectsCrowd
    : public DataSelectableObjectsOf<DataEffectCrowd, ReferenceType::Effects, DataObjectsCrowd> {
 public:
  // The base collection makes the choice; only the type changes here. A group without records
  // gives none.
  DataEffectCrowd* GetRandom(ObjectGroup group) {
    return As<DataEffectCrowd>(DataObjectsCrowd::GetRandom(group));
  }
  DataEffectCrowd* GetCurrent(ObjectGroup group) {
    return As<DataEffectCrowd>(DataObjectsCrowd::GetCurrent(group));
  }
};

}  // namespace Morvik
