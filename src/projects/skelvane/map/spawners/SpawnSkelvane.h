#pragma once

#include "units/spawning/Spawn.h"

namespace Morvik {

// A spawn point on a map of the hunt.
class SpawnSkelvane : public Spawn {};

}  // namespace Morvik
