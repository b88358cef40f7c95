#pragma once

#include "ui/lists/PanelCollection.h"

namespace Morvik {

// Marks a list of loot boxes, so that it can be found by its class.
class PanelLootBoxes : public PanelCollection {};

}  // namespace Morvik
