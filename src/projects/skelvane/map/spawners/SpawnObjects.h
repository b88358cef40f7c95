#pragma once

#include <string>
#include <vector>

#include "combat/quests/ISpawnObjects.h"
#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"
#include "projects/skelvane/map/spawners/SpawnGroup.h"
#include "units/spawning/SpawnType.h"

namespace Morvik {

class Spawn;

// Places things of one kind on some of its points at the start of a match: generators, first aid, the items
// of a quest. Every client draws, but only the master's choice counts.
class SpawnObjects : public BehaviourBase, public virtual ISpawnObjects {
 public:
  std::string id;       // unique in its map
  std::string questID;  // of the quest to which the things belong; may be empty
  SpawnType type = SpawnType::None;
  SpawnGroup group = SpawnGroup::None;                     // things of one group keep `minDistance` apart
  Ref<engine::SceneObject> prefab;                         // a point's own template takes its place
  std::vector<Ref<Morvik::Spawn>> spawnObjects;            // its points
  Ref<Clamper> questsCount = New<Clamper>(0.f, 0.f, 0.f);  // it places between `min` and `max` things
  Ref<engine::Transform> searchForSpawns;  // the suitable points below this are added at its start
  float minDistance = 20;                  // metres

  std::string Id() override { return id; }
  std::vector<Ref<engine::Transform>> Spawns() override;
  std::string QuestID() override { return questID; }
  SpawnType Type() override { return type; }
  int32_t Team() override { return -1; }
  Clamper* QuestsCount() override { return questsCount; }
  void SetQuestsCount(Clamper* count) override { questsCount = count; }
  // Empty without a template.
  std::string PrefabName() const;

  // Draws how many things there are, and where.
  void ChoosePoints();
  // Puts one on a point, with these ids for its interactive objects. What doesn't fit is refused.
  void Spawn(int32_t pointIndex, const std::vector<std::string>& ids) override;
  // For editors: gives every spawner of the scene an id.
  void InitSpawnsObjects();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

  // What it would put on the point.
  virtual engine::SceneObject* TemplateFor(Morvik::Spawn* point) const;
  // Finishes a thing that was just placed and has yet to start.
  virtual void SetUp(engine::SceneObject* thing, Morvik::Spawn* point);

 private:
  void GatherPoints();
  void Register();
  void AddKitsForNewPlayer();
  void FitCountToPoints();
  int32_t InteractivesAt(Morvik::Spawn* point) const;
  bool Accepts(int32_t pointIndex, const std::vector<std::string>& ids);

  std::vector<int32_t> filled_;  // the points on which it has put something
};

}  // namespace Morvik
