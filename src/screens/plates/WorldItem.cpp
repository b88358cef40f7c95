/*
 * Registers the base type of the world items with the engine.
 */
#include "screens/plates/WorldItem.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(WorldItem)

}  // namespace Morvik
