/*
 * Registers a window type that adds nothing of its own to Window.
 */
#include "screens/start/WindowLoadingScene.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(WindowLoadingScene)

}  // namespace Morvik
