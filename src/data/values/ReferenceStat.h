#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceIcon.h"

namespace Morvik {

// Gives an icon to the statistic of a match that has its id.
class ReferenceStat : public ReferenceIcon {};

class ReferenceStats : public ReferenceCollectionOf<ReferenceStat, ReferenceType::Stats> {};

}  // namespace Morvik
