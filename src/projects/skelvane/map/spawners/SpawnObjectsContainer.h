#pragma once

#include "core/services/StaticBehaviour.h"
#include "engine/objects/Map.h"
#include "projects/skelvane/map/spawners/ISpawnObjectsContainer.h"
#include "projects/skelvane/map/spawners/SpawnGroup.h"
#include "projects/skelvane/map/spawners/SpawnPointTypeContainer.h"

namespace Morvik {

// The service behind the spawners. It belongs to the boot scene, since the master may place things while this
// client still loads the map.
class SpawnObjectsContainer : public StaticBehaviour, public virtual ISpawnObjectsContainer {
 public:
  std::vector<SpawnPointTypeContainer> containers;

  Morvik::StaticType StaticType() override { return StaticType::SpawnObjectsContainer; }
  // The service, or none.
  static ISpawnObjectsContainer* Find();

  void AddObject(ISpawnObjects* spawner) override;
  void RemoveObject(ISpawnObjects* spawner) override;
  void Spawn(const std::string& id, int32_t pointIndex, Morvik::Spawn* spawn, int32_t interactivesCount,
             SpawnGroup group) override;
  void SpawnReceive(const std::string& id, int32_t pointIndex, const std::vector<std::string>& guid) override;
  bool PointAvailable(engine::Transform* point, SpawnGroup group, float minDistance) override;
  bool SpawnMatches(SpawnPointType type, SpawnType spawn) override;
  std::vector<SpawnType> GetPossibleSpawns(SpawnPointType type) override;
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  // Who has placed the things of this match.
  enum class Placer { Nobody, ThisClient, AnotherClient };

  ISpawnObjects* FindSpawner(const std::string& id);
  Routine SpawnOnceRegistered(std::string id, int32_t pointIndex, std::vector<std::string> guid);
  Routine StandInForMaster();
  void ForgetMatch();

  engine::Map<SpawnGroup, std::vector<Link<engine::Transform>>> spawned;
  std::vector<Link<engine::Transform>> spawnedList;
  engine::Map<std::string, Link<ISpawnObjects>> spawnObjectsDict;
  Placer placer_ = Placer::Nobody;
  Routine standingBy_;
};

}  // namespace Morvik
