/*
 * Describes an item that adds no fields to those of ItemSkelvane.
 */
#include "projects/skelvane/screens/minigames/ItemMiniGameBoat.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ItemMiniGameBoat::Describe(engine::Type&) {}
ENGINE_TYPE(ItemMiniGameBoat)

}  // namespace Morvik
