/*
 * Reads an effect on top of the shared object record and derives its icon path when the record
 * gives none.
 */
#include "projects/crowd/data/objects/ReferenceEffectCrowd.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceEffectCrowd::Keys(RecordKeys& keys) {
  ReferenceObjectCrowd::Keys(keys);
  // An effect with the id "spark" gets "UI/Icons/Effects/spark".
  if (keys.IsReading() && icon.empty()) icon = "UI/Icons/Effects/" + Id();
}

void ReferenceEffectCrowd::Describe(engine::Type& type) {
  type.Field("effectId", &ReferenceEffectCrowd::effectId);
}
ENGINE_TYPE(ReferenceEffectCrowd)
ENGINE_TYPE(ReferenceEffectsCrowd)

}  // namespace Morvik
