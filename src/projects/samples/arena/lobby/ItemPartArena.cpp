/*
 * Once the base class has written the current item, its text is taken as a key and replaced by the
 * translation.
 */
#include "projects/samples/arena/lobby/ItemPartArena.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik::Samples {

void ItemPartArena::UpdateInfo() {
  ItemCustomizationSlot::UpdateInfo();
  currentItem->SetText(ExtensionMethods::Translate(currentItem->Text()));
}

ENGINE_TYPE(ItemPartArena)

}  // namespace Morvik::Samples
