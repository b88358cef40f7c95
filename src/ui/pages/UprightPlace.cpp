/*
 * Holds only the ENGINE_TYPE entry of UprightPlace, and no logic.
 */
#include "ui/pages/UprightPlace.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(UprightPlace)

}  // namespace Morvik
