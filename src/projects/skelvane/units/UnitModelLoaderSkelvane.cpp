/*
 * Gives the engine a loader type that adds nothing to its base.
 */
#include "projects/skelvane/units/UnitModelLoaderSkelvane.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(UnitModelLoaderSkelvane)

}  // namespace Morvik
