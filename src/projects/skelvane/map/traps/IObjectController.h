#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

// Marks what an ability has left on the map.
class IObjectController : public virtual engine::Interface {};

}  // namespace Morvik
