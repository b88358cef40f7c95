/*
 * Holds only the ENGINE_TYPE entry of StandingPlace, and no logic.
 */
#include "ui/pages/StandingPlace.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(StandingPlace)

}  // namespace Morvik
