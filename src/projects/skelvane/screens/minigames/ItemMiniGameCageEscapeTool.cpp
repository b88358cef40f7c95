/*
 * Describes a mark that adds no fields to those of ItemSkelvane.
 */
#include "projects/skelvane/screens/minigames/ItemMiniGameCageEscapeTool.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ItemMiniGameCageEscapeTool::Describe(engine::Type&) {}
ENGINE_TYPE(ItemMiniGameCageEscapeTool)

}  // namespace Morvik
