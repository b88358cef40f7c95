#pragma once

#include <optional>
#include <vector>

#include "core/services/IStatic.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Ref.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

class Spawn;

// The spawn points of the level, by team.
class IRespawnController : public virtual IStatic {
 public:
  virtual void Register(Spawn* spawn) = 0;
  virtual void UnRegister(Spawn* spawn) = 0;
  // A random one with no unit within the distance, or any if there seems to be no such. None for a team
  // without points.
  virtual engine::Transform* GetPoint(int32_t team, float checkDistance) = 0;
  // The same for players whose clients spawn them at the same moment, and who don't see each other yet: each
  // has points that no other gets, if there are enough of them. They are counted from 0.
  virtual engine::Transform* GetOwnPoint(int32_t team, float checkDistance, int32_t player,
                                         int32_t playersCount) = 0;
  // The first ones within the radius. None for a team that never had a point.
  virtual std::optional<std::vector<Ref<engine::Transform>>> GetNear(int32_t team,
                                                                     const engine::Vector3& position,
                                                                     float radius, int32_t count) = 0;
};

}  // namespace Morvik
