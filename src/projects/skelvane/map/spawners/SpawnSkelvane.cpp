/*
 * Registers the point type with the engine; its behaviour is all inherited.
 */
#include "projects/skelvane/map/spawners/SpawnSkelvane.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(SpawnSkelvane)

}  // namespace Morvik
