/*
 * Registers the statistic's icon type and its collection, without describing further fields.
 */
#include "data/values/ReferenceStat.h"

namespace Morvik {

ENGINE_TYPE(ReferenceStat)
ENGINE_TYPE(ReferenceStats)

}  // namespace Morvik
