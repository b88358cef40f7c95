/*
 * Hands the destruction to the client's routines instead of one of its own; `timer` is read once,
 * at the start.
 */
#include "core/pools/DestroyByTimer.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void DestroyByTimer::WhenStarted() { engine::Client::Current().routines.DestroyLater(object, timer); }

void DestroyByTimer::Describe(engine::Type& type) { type.Field("timer", &DestroyByTimer::timer); }

ENGINE_TYPE(DestroyByTimer)

}  // namespace Morvik
