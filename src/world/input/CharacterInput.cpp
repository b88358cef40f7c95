/*
 * Describes itself by the current name of its scene object.
 */
#include "world/input/CharacterInput.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

std::string CharacterInput::Description() { return object->name; }

ENGINE_TYPE(CharacterInput)

}  // namespace Morvik
