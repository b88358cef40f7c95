/*
 * Holds the type registration of ReferenceBonus, which adds nothing to Reference.
 */
#include "economy/bonuses/ReferenceBonus.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(ReferenceBonus)

}  // namespace Morvik
