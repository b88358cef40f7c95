/*
 * Registers a ShapedPlace for lying screens, without fields of its own.
 */
#include "ui/pages/LyingPlace.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(LyingPlace)

}  // namespace Morvik
