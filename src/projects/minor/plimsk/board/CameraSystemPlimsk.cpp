/*
 * Moves its own object to the given position and leaves the rotation as it is.
 */
#include "projects/minor/plimsk/board/CameraSystemPlimsk.h"

#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"

namespace Morvik {

void CameraSystemPlimsk::SetPosition(const engine::Vector3& position) { transform->SetPosition(position); }

ENGINE_TYPE(CameraSystemPlimsk)

}  // namespace Morvik
