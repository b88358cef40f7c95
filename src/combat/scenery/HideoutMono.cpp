/*
 * Registers a component that has no fields or behaviour of its own.
 */
#include "combat/scenery/HideoutMono.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(HideoutMono)

}  // namespace Morvik
