/*
 * Registers the counter, its collection and its three described members: the default, the
 * description key and the maximum.
 */
#include "data/values/ReferenceLong.h"

namespace Morvik {

void ReferenceLong::Describe(engine::Type& type) {
  type.Stored("defaultValue", &ReferenceLong::defaultValue);
  type.Field("description", &ReferenceLong::description);
  type.Field("maxValue", &ReferenceLong::maxValue);
}
ENGINE_TYPE(ReferenceLong)
ENGINE_TYPE(ReferenceLongs)

}  // namespace Morvik
