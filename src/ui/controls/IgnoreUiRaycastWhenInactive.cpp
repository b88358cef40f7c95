/*
 * Registers the component's type with the engine; its behaviour is all inline.
 */
#include "ui/controls/IgnoreUiRaycastWhenInactive.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(IgnoreUiRaycastWhenInactive)

}  // namespace Morvik
