/*
 * Places an item by its index: with a height of 40, index 2 gives y = -80.
 */
#include "ui/common/hud/HudItem.h"

#include "engine/objects/Type.h"

namespace Morvik {

void HudItem::Stack(int32_t index) {
  rectTransform->SetAnchoredPosition({0, -static_cast<float>(index) * rectTransform->Height()});
}

ENGINE_TYPE(HudItem)

}  // namespace Morvik
