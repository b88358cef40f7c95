/*
 * Waits for the end of the frame and then overwrites the rotation with fixed angles.
 */
#include "media/visuals/StayStaticRotation.h"

#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"

namespace Morvik {

Routine StayStaticRotation::Turn() {
  co_await FrameEnd();
  transform->SetEulerAngles({0, -135, 0});
}

ENGINE_TYPE(StayStaticRotation)

}  // namespace Morvik
