#pragma once

#include "engine/objects/Params.h"

namespace Morvik {

class DataUnitMerge;

// What an ItemEarningView takes to tell what a unit earns.
Params EarningLine(DataUnitMerge* unit);

}  // namespace Morvik
