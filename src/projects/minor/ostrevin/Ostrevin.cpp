/*
 * Registers the types of the driving game; the last two stand outside the namespace, as their
 * declarations do.
 */
#include "projects/minor/ostrevin/Ostrevin.h"

#include "engine/objects/Type.h"

namespace Morvik::OSTREVIN {

ENGINE_TYPE(GameControllerOstrevin)
ENGINE_TYPE(ProfileOstrevin)
ENGINE_TYPE(ReferenceUnitOstrevin)
ENGINE_TYPE(ReferenceUnitsOstrevin)

}  // namespace Morvik::OSTREVIN

ENGINE_TYPE(ClassesDataOstrevin)
ENGINE_TYPE(CustomizationOstrevin)
