/*
 * Invokes ENGINE_TYPE for two shared containers whose methods stand in the header.
 */
#include "engine/objects/Dictionary.h"

#include "engine/objects/Type.h"

namespace engine {

ENGINE_TYPE(Dictionary)
ENGINE_TYPE(List)

}  // namespace engine
