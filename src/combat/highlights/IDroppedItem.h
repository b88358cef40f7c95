#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

// Marks the component whose object the item detector reports: the item counter of a shooter's HUD.
class IDroppedItem : public virtual engine::Interface {};

}  // namespace Morvik
