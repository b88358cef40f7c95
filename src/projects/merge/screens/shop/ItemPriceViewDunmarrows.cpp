/*
 * Registers a price view type that adds nothing to its base.
 */
#include "projects/merge/screens/shop/ItemPriceViewDunmarrows.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(ItemPriceViewDunmarrows)

}  // namespace Morvik
