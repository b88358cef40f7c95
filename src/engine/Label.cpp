/*
 * Registers Label, which adds no fields to its base class.
 */
#include "engine/Label.h"

#include "engine/Type.h"

namespace engine {

ENGINE_TYPE(Label)

}  // namespace engine
