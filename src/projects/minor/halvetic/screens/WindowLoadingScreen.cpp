/*
 * Registers this namespace's loading window as an engine type.
 */
#include "projects/minor/halvetic/screens/WindowLoadingScreen.h"

#include "engine/objects/Type.h"

namespace Morvik::HALVETIC {

ENGINE_TYPE(WindowLoadingScreen)

}  // namespace Morvik::HALVETIC
