#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

// Marks a record of the player.
class IData : public virtual engine::Interface {};

}  // namespace Morvik
