/*
 * Registers the profile of this game with the engine's type system.
 */
#include "projects/minor/wendrake/farm/ProfileWendrake.h"

namespace Morvik::WENDRAKE {

ENGINE_TYPE(ProfileWendrake)

}  // namespace Morvik::WENDRAKE
