/*
 * Registers the button's picture, background, text and press target with the engine's type
 * description, each under the name of its field; it adds no behaviour to the list item.
 */
#include "projects/merge/screens/shop/ItemSpecButtonDunmarrows.h"

#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"

namespace Morvik {

void ItemSpecButtonDunmarrows::Describe(engine::Type& type) {
  type.Field("backImage", &ItemSpecButtonDunmarrows::backImage);
  type.Field("icon", &ItemSpecButtonDunmarrows::icon);
  type.Field("text", &ItemSpecButtonDunmarrows::text);
  type.Field("button", &ItemSpecButtonDunmarrows::button);
}
ENGINE_TYPE(ItemSpecButtonDunmarrows)

}  // namespace Morvik
