/*
 * Enters Dictionary and List among the engine's types, by name.
 */
#include "engine/Dictionary.h"

#include "engine/Type.h"

namespace engine {

ENGINE_TYPE(Dictionary)
ENGINE_TYPE(List)

}  // namespace engine
