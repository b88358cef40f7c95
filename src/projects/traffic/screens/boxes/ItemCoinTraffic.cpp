/*
 * Registers with the engine a coin that adds nothing to its base.
 */
#include "projects/traffic/screens/boxes/ItemCoinTraffic.h"

#include "engine/objects/Type.h"

namespace Morvik::UI {

ENGINE_TYPE(ItemCoinTraffic)

}  // namespace Morvik::UI
