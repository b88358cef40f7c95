#pragma once

#include <vector>

#include "engine/objects/Ref.h"

namespace engine {
class Collider;
}  // namespace engine

namespace Morvik {

class IUnitController;

// The units in a trigger zone. A unit counts once however many colliders it has, and one that vanished
// inside, of which the physics tells nothing, is dropped.
class ZoneOccupants {
 public:
  // Both answer the collider's unit if it has just come in, or has just left altogether; and none otherwise.
  IUnitController* Enter(engine::Collider* collider);
  IUnitController* Exit(engine::Collider* collider);
  // In the order in which they came.
  std::vector<IUnitController*> Units();

 private:
  bool Contains(IUnitController* unit);

  std::vector<Link<engine::Collider>> colliders_;
};

}  // namespace Morvik
