/*
 * Registers the deathmatch rules as an engine type; they behave just as GameRulesBase does.
 */
#include "world/rules/DeathmatchProcessor.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(DeathmatchProcessor)

}  // namespace Morvik
