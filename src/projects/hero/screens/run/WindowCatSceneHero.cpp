/*
 * Registers WindowCatSceneHero with the engine; its behaviour comes from Window.
 */
#include "projects/hero/screens/run/WindowCatSceneHero.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(WindowCatSceneHero)

}  // namespace Morvik
