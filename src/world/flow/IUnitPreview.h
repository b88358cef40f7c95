#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

// Marks the object that shows a vehicle in a garage.
class IUnitPreview : public virtual engine::Interface {};

}  // namespace Morvik
