/*
 * Describes the counter and the target it must reach, and registers the record and its collection.
 */
#include "data/features/ReferenceFeatureLong.h"

namespace Morvik {

void ReferenceFeatureLong::Describe(engine::Type& type) {
  type.Field("dataLong", &ReferenceFeatureLong::dataLong);
  type.Field("target", &ReferenceFeatureLong::target);
}
ENGINE_TYPE(ReferenceFeatureLong)
ENGINE_TYPE(ReferenceFeaturesLong)

}  // namespace Morvik
