/*
 * Makes ProfileHub known to the engine's types.
 */
#include "projects/samples/hub/ProfileHub.h"

#include "engine/objects/Type.h"

namespace Morvik::Samples {

ENGINE_TYPE(ProfileHub)

}  // namespace Morvik::Samples
