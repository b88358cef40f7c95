/*
 * Registers the label's type, which adds nothing to its base.
 */
#include "engine/ui/canvas/Label.h"

#include "engine/objects/Type.h"

namespace engine {

ENGINE_TYPE(Label)

}  // namespace engine
