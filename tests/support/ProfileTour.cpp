/*
 * Registers ProfileTour with the engine's types, in one translation unit.
 */
#include "tests/support/ProfileTour.h"

namespace Morvik::Samples {

ENGINE_TYPE(ProfileTour)

}  // namespace Morvik::Samples
