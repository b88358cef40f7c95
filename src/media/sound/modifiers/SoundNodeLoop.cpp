/*
 * Holds just the type entry of the looping node.
 */
#include "media/sound/modifiers/SoundNodeLoop.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(SoundNodeLoop)

}  // namespace Morvik
