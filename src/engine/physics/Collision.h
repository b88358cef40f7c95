#pragma once

#include <span>

#include "engine/maths/Vector3.h"
#include "engine/objects/Object.h"

namespace engine {

class Collider;

struct ContactPoint {
  Vector3 point;
  Vector3 normal;  // away from the other one
};

// What a component learns of a solid contact.
struct Collision {
  Collider* collider;                         // the other one, on the object that it has met
  Vector3 velocity;                           // of the other one's body; 0 without a body
  Vector3 point;                              // where they have met first
  Vector3 normal;                             // away from the other one
  std::span<const ContactPoint> points = {};  // all where they touch; only good during the call
};

// For a component that wants to hear of a solid contact in each step after the first, unless its bodies
// sleep. It must be there when the contact begins.
class HandlesCollisionStay : public virtual Interface {
 public:
  virtual void WhenCollisionStays(const Collision& collision) = 0;
};

}  // namespace engine
