/*
 * Steers along a list of points, moving on to the next one when within two metres.
 */
#include "combat/shells/Grenade.h"

#include "engine/maths/Vector3.h"
#include "engine/physics/Body.h"

namespace Morvik {

void Grenade::FixedUpdate() {
  constexpr float reached = 2;  // metres
  // An empty trajectory ends up here too, and the grenade holds its course from the start.
  if (currentPoint_ >= trajectory.size()) return Steer(rigidbody->Rotation() * engine::Vector3::Forward());
  const engine::Vector3 direction = trajectory[currentPoint_] - rigidbody->Position();
  if (direction.Length() < reached) currentPoint_++;
  Steer(direction);
}

}  // namespace Morvik
