/*
 * Links the spawners' draws on the master with the placing on every client. Spawners register by
 * id, ask whether a point is free and pass their choice to Spawn, which records it and sends it
 * out with fresh ids. SpawnReceive takes an announcement and waits until the spawner with that id
 * has registered. `placer_` remembers which side placed first, so that a change of master doesn't
 * fill the map twice. All of this except the registrations is dropped on the way back to the
 * hangar.
 */
#include "projects/skelvane/map/spawners/SpawnObjectsContainer.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/MapType.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/map/MapEvents.h"
#include "projects/skelvane/map/spawners/SpawnObjects.h"
#include "projects/skelvane/map/spawners/SpawnObjectsItemsRandomizer.h"
#include "units/spawning/Spawn.h"

namespace Morvik {

ISpawnObjectsContainer* SpawnObjectsContainer::Find() {
  return As<ISpawnObjectsContainer>(StaticContainer::Get(StaticType::SpawnObjectsContainer));
}

void SpawnObjectsContainer::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void SpawnObjectsContainer::Reaction(Message message, const Params& parameters) {
  // Events may still arrive between the two.
  if (message == Message::ToHangar ||
      (message == Message::LevelLoaded && parameters.Get<MapType>() == MapType::Hangar))
    ForgetMatch();
}

void SpawnObjectsContainer::ForgetMatch() {
  // Placements still waiting for a spawner would otherwise live on into the next match.
  StopAllRoutines();
  spawned.clear();
  spawnedList.clear();
  placer_ = Placer::Nobody;
}

void SpawnObjectsContainer::AddObject(ISpawnObjects* spawner) {
  // Without an id no announcement could find the spawner, so it isn't registered.
  if (spawner->Id().empty()) {
    return DebugTools::Error(
        this, DebugSubject::DEV1,
        "{0} SpawnObjects.Id.IsNullOrEmpty()!!! PLEASE CLICK DEV TOOLS-> INIT NET ON SCENE {1}",
        spawner->QuestID(), engine::Client::Current().scenes.Name());
  }
  spawnObjectsDict.set(spawner->Id(), spawner);
  DebugTools::Log(this, DebugSubject::DEV1, "Add object: {0}:{1}", spawner->Id(), spawner->QuestID());
  // One routine serves all spawners, hence the check that none is running yet.
  if (!MapEvents::IsMaster() && !standingBy_.IsRunning()) Start(StandInForMaster(), &standingBy_);
}

void SpawnObjectsContainer::RemoveObject(ISpawnObjects* spawner) {
  // Another spawner may have registered under the same id in the meantime; its entry must survive
  // the end of the old one.
  if (ISpawnObjects* holder = FindSpawner(spawner->Id()); holder && holder != spawner) return;
  if (spawnObjectsDict.erase(spawner->Id())) {
    DebugTools::Log(this, DebugSubject::DEV1, "Remove object: {0}:{1}", spawner->Id(), spawner->QuestID());
  }
}

// Null for an unknown id and also for an entry whose spawner is gone.
ISpawnObjects* SpawnObjectsContainer::FindSpawner(const std::string& id) {
  const Link<ISpawnObjects>* found = spawnObjectsDict.find(id);
  return found ? found->Get() : nullptr;
}

// The master may leave before his map has loaded. Whoever follows him then draws in his place.
Routine SpawnObjectsContainer::StandInForMaster() {
  while (placer_ == Placer::Nobody && !MapEvents::IsMaster()) co_await Seconds(0.1f);
  // Somebody has placed things during the wait, so a second draw would double them.
  if (placer_ != Placer::Nobody) co_return;
  const engine::Scenes& scenes = engine::Client::Current().scenes;
  // The randomizers go first, because they set the counts that ChoosePoints reads.
  for (auto* randomizer : scenes.All<SpawnObjectsItemsRandomizer>()) randomizer->Draw();
  for (SpawnObjects* spawner : scenes.All<SpawnObjects>()) spawner->ChoosePoints();
}

void SpawnObjectsContainer::Spawn(const std::string& id, int32_t pointIndex, Morvik::Spawn* spawn,
                                  int32_t interactivesCount, SpawnGroup group) {
  // A client that becomes master after another has placed things must not add its own.
  if (!MapEvents::IsMaster() || placer_ == Placer::AnotherClient) return;
  // Once set, this also keeps SpawnReceive from ascribing the match to another client, which would
  // block the remaining spawners.
  placer_ = Placer::ThisClient;
  spawnedList.emplace_back(spawn->transform);
  // Things without a group take up their point but keep no distance from others.
  if (group != SpawnGroup::None) spawned[group].emplace_back(spawn->transform);
  std::vector<std::string> ids(static_cast<size_t>(interactivesCount));
  std::ranges::generate(ids, GetUniqueID);
  MapEvents::SendSpawn(id, pointIndex, ids);
}

void SpawnObjectsContainer::SpawnReceive(const std::string& id, int32_t pointIndex,
                                         const std::vector<std::string>& guid) {
  if (placer_ == Placer::Nobody) placer_ = Placer::AnotherClient;
  Start(SpawnOnceRegistered(id, pointIndex, guid));
}

// Takes copies, because the caller's arguments may be gone by the time the wait ends.
Routine SpawnObjectsContainer::SpawnOnceRegistered(std::string id, int32_t pointIndex,
                                                   std::vector<std::string> guid) {
  while (!FindSpawner(id)) co_await Seconds(0.1f);
  FindSpawner(id)->Spawn(pointIndex, guid);
}

// A used point is barred for every group, while the distance counts only within the same one. With
// a distance of 20, a used point 19 away rules this one out, and one exactly 20 away doesn't.
bool SpawnObjectsContainer::PointAvailable(engine::Transform* point, SpawnGroup group, float minDistance) {
  if (std::find(spawnedList.begin(), spawnedList.end(), point) != spawnedList.end()) return false;
  const auto* used = spawned.find(group);
  return !used || std::ranges::none_of(*used, [&](engine::Transform* other) {
    return other && other->Position().DistanceTo(point->Position()) < minDistance;
  });
}

bool SpawnObjectsContainer::SpawnMatches(SpawnPointType type, SpawnType spawn) {
  return std::ranges::any_of(containers, [&](const SpawnPointTypeContainer& entry) {
    return entry.type == type && std::ranges::count(entry.spawns, spawn) > 0;
  });
}

// Reads only the first entry for the surface, whereas SpawnMatches looks through all of them. An
// unlisted surface gives an empty list.
std::vector<SpawnType> SpawnObjectsContainer::GetPossibleSpawns(SpawnPointType type) {
  const auto entry = std::ranges::find(containers, type, &SpawnPointTypeContainer::type);
  return entry == containers.end() ? std::vector<SpawnType>() : entry->spawns;
}

void SpawnObjectsContainer::Describe(engine::Type& type) {
  type.Field("containers", &SpawnObjectsContainer::containers);
}
ENGINE_TYPE(SpawnObjectsContainer)

}  // namespace Morvik
