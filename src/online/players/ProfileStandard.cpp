/*
 * Registers the profile type with the engine; its records stand in the header.
 */
#include "online/players/ProfileStandard.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(ProfileStandard)

}  // namespace Morvik
