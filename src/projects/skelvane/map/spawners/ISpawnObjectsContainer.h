#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/services/IStatic.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

class ISpawnObjects;
class Spawn;
enum class SpawnGroup : int32_t;
enum class SpawnPointType : int32_t;
enum class SpawnType : int32_t;

// Coordinates the spawners of a map. The master chooses the points, and every client places what he
// announces.
class ISpawnObjectsContainer : public virtual IStatic {
 public:
  virtual void AddObject(ISpawnObjects* spawner) = 0;
  virtual void RemoveObject(ISpawnObjects* spawner) = 0;
  // On the master: takes the point, draws an id for each interactive object and tells all clients.
  virtual void Spawn(const std::string& id, int32_t pointIndex, Morvik::Spawn* spawn,
                     int32_t interactivesCount, SpawnGroup group) = 0;
  // Places what the master has announced, as soon as that spawner has started.
  virtual void SpawnReceive(const std::string& id, int32_t pointIndex,
                            const std::vector<std::string>& guid) = 0;
  // It is unused, and no used point of the group is closer than the distance.
  virtual bool PointAvailable(engine::Transform* point, SpawnGroup group, float minDistance) = 0;
  // Whether such a surface may hold such a thing; and all that it may hold.
  virtual bool SpawnMatches(SpawnPointType type, SpawnType spawn) = 0;
  virtual std::vector<SpawnType> GetPossibleSpawns(SpawnPointType type) = 0;
};

}  // namespace Morvik
