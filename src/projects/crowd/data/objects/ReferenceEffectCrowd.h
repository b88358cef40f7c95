#pragma once

#include <cstdint>

#include "data/references/ReferenceCollectionOf.h"
#include "projects/crowd/data/objects/ReferenceObjectCrowd.h"

namespace Morvik {

// An effect that decorates one kind of moment of the crowd, its group.
class ReferenceEffectCrowd : public ReferenceObjectCrowd {
 public:
  int32_t effectId = -1;  // of the effects service

  int32_t EffectId() const { return effectId; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceEffectsCrowd : public ReferenceCollectionOf<ReferenceEffectCrowd, ReferenceType::Effects> {};

}  // namespace Morvik
