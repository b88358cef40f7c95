/*
 * Gives the profile of this game its engine type entry.
 */
#include "projects/minor/plimsk/data/ProfilePlimsk.h"

namespace Morvik {

ENGINE_TYPE(ProfilePlimsk)

}  // namespace Morvik
