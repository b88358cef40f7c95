/*
 * Describes min before max, so that a list [1, 3] reads in that order.
 */
#include "engine/content/FloatRange.h"

#include "engine/objects/Type.h"

namespace engine {

void FloatRange::Describe(engine::Type& type) {
  type.Field("min", &FloatRange::min);
  type.Field("max", &FloatRange::max);
}

}  // namespace engine
