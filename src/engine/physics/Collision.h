#pragma once

#include "engine/maths/Vector3.h"

namespace engine {

class Collider;

// What a component learns of a solid contact.
struct Collision {
  Collider* collider;  // the other one, on the object that it has met
  Vector3 velocity;    // of the other one's body; 0 without a body
  Vector3 point;       // where they have met first
  Vector3 normal;      // away from the other one
};

}  // namespace engine
