#pragma once

#include <cstdint>
#include <string>

#include "engine/maths/Vector3.h"
#include "engine/objects/Object.h"

namespace engine {
class Collider;
}  // namespace engine

namespace Morvik {

class ITeam;
class Settings;

// Something that weapons can hit.
class ICollider : public virtual engine::Interface {
 public:
  virtual std::string Name() = 0;
  // None for what has no team.
  virtual ITeam* TeamController() = 0;
  // Takes a hit on one of its colliders, with the stats of the weapon. The performer is a player's id, or -1.
  virtual void Process(int32_t performerId, engine::Collider* collider, Settings* parameters,
                       const engine::Vector3& point, int32_t team) = 0;
};

}  // namespace Morvik
