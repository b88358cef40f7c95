/*
 * Registers the price, the reward and the description of a time warp as fields of its engine type.
 */
#include "economy/timers/ReferenceTimeWarp.h"

namespace Morvik {

void ReferenceTimeWarp::Describe(engine::Type& type) {
  type.Field("price", &ReferenceTimeWarp::price);
  type.Field("reward", &ReferenceTimeWarp::reward);
  type.Field("description", &ReferenceTimeWarp::description);
}
ENGINE_TYPE(ReferenceTimeWarp)
ENGINE_TYPE(ReferenceTimeWarps)

}  // namespace Morvik
