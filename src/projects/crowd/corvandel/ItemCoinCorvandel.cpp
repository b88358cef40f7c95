/*
 * Registers the coin's picture by name in the engine's description of the type.
 */
#include "projects/crowd/corvandel/ItemCoinCorvandel.h"

#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"

namespace Morvik::UI {

void ItemCoinCorvandel::Describe(engine::Type& type) {
  type.Field("imageIcon", &ItemCoinCorvandel::imageIcon);
}
ENGINE_TYPE(ItemCoinCorvandel)

}  // namespace Morvik::UI
