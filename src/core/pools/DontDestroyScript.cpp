/*
 * Asks for its object to be kept as early as its creation, not its start.
 */
#include "core/pools/DontDestroyScript.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void DontDestroyScript::WhenCreated() { object->KeepAcrossScenes(); }

ENGINE_TYPE(DontDestroyScript)

}  // namespace Morvik
