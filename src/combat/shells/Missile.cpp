/*
 * Takes its direction afresh at each physics step, so it follows a moving target.
 */
#include "combat/shells/Missile.h"

#include "engine/physics/Body.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void Missile::FixedUpdate() { Steer((target ? target->Position() : point) - rigidbody->Position()); }

}  // namespace Morvik
