/*
 * Holds just the type entry of the volume node.
 */
#include "media/sound/modifiers/SoundNodeVolumeParameter.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(SoundNodeVolumeParameter)

}  // namespace Morvik
