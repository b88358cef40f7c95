/*
 * Registers the collection of the shop's offers with the engine's types.
 */
#include "projects/samples/hub/ReferenceActionsHub.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(ReferenceActionsHub)

}  // namespace Morvik
