/*
 * Holds just the type entry of the pitch node.
 */
#include "media/sound/modifiers/SoundNodePitchParameter.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(SoundNodePitchParameter)

}  // namespace Morvik
