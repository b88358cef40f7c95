/*
 * Registers the class as a type; its behaviour is that of PanelCollection.
 */
#include "screens/panels/PanelLootBoxes.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(PanelLootBoxes)

}  // namespace Morvik
