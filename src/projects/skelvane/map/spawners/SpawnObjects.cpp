/*
 * Fills some of a spawner's points with copies of a template, the same ones on every client. At
 * its start a spawner completes its list of points, registers with the container service and draws
 * points from that list. A draw places nothing itself: it goes to the container, and the
 * announcement comes back through Spawn, which checks it, instantiates the template and hands out
 * the ids. Points travel as indexes into `spawnObjects`, so the list must have the same order on
 * every client. Subclasses change the template and the finishing touches through TemplateFor and
 * SetUp.
 */
#include "projects/skelvane/map/spawners/SpawnObjects.h"

#include <algorithm>
#include <numeric>

#include "combat/health/IHPSystemDispatcher.h"
#include "combat/interaction/IInteractive.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/ISpecialDispatcher.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/values/DataLong.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/alerts/SimpleAlert.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "projects/skelvane/map/spawners/SpawnObjectsContainer.h"
#include "units/spawning/Spawn.h"

namespace Morvik {

namespace {

// Hands out the ids in the order in which the search finds the interactive objects. Accepts has
// already compared their number with the template's, so the index stays in range. A thing without
// ids also gets none for its hit points or alert.
void GiveIds(engine::SceneObject* thing, const std::vector<std::string>& ids) {
  if (ids.empty()) return;
  size_t next = 0;
  for (IInteractive* interactive : thing->GetAllBelow<IInteractive>(true)) interactive->SetId(ids[next++]);
  if (auto* hitPoints = thing->GetBelow<SimpleHPSystem>(true)) {
    // Derived from the first id, so all clients arrive at the same name without sending it: "a1"
    // gives "a1_HP".
    hitPoints->SetNetId(ids.front() + "_HP");
    if (IHPSystemDispatcher* registry = OptionalServices::HPSystemDispatcher())
      registry->AddHPSystem(hitPoints);
  }
  if (auto* alert = thing->GetBelow<SimpleAlert>()) alert->SetId(ids.front());
}

}  // namespace

void SpawnObjects::WhenStarted() {
  if (!SpawnObjectsContainer::Find())
    return engine::Log::Error("A spawner needs the service SpawnObjectsContainer", this);
  // The points come before the registration, because a registered spawner may be told to fill one
  // of them by index.
  GatherPoints();
  Register();
  // Has to precede the draw, which reads the count.
  if (type == SpawnType::Heal) AddKitsForNewPlayer();
  ChoosePoints();
}

void SpawnObjects::WhenDestroyed() {
  if (ISpawnObjectsContainer* container = SpawnObjectsContainer::Find()) container->RemoveObject(this);
}

void SpawnObjects::GatherPoints() {
  if (!searchForSpawns) return;
  for (Morvik::Spawn* point : searchForSpawns->object->GetAllBelow<Morvik::Spawn>()) {
    const bool listed = std::ranges::any_of(
        spawnObjects, [&](Morvik::Spawn* each) { return each && each->transform == point->transform; });
    // An exclusion wins over both the surface table and the point's own list of types.
    if (listed || std::ranges::count(point->exclude, type) > 0) continue;
    if (SpawnObjectsContainer()->SpawnMatches(point->spawnPointType, type) ||
        std::ranges::count(point->spawnType, type) > 0)
      spawnObjects.emplace_back(point);
  }
}

void SpawnObjects::Register() {
  SpawnObjectsContainer()->AddObject(this);
  if (ISpecialDispatcher* queries = OptionalServices::SpecialDispatcher()) queries->AddObject(this);
  IQuestDispatcher* quests = OptionalServices::QuestDispatcher();
  if (quests && !questID.empty()) quests->AddQuestSpawn(this);
}

void SpawnObjects::AddKitsForNewPlayer() {
  auto* battles = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.battles");
  if (!battles || battles->Value() >= 10) return;
  // With 3 battles the extra is 2, with 7 it is 1, and from 10 on the method has already returned.
  const float extra = battles->Value() <= 4 ? 2 : 1;
  *questsCount += Clamper(0, extra, extra);
}

// Keeps the range within the number of points. With a range of 3 to 5, four points give 3 to 4,
// while two points log an error and give exactly 2.
void SpawnObjects::FitCountToPoints() {
  const auto points = static_cast<float>(spawnObjects.size());
  if (questsCount->min > points) {
    DebugTools::Error(this, DebugSubject::DEV1, "Not enough quest points (min {0}, current {1}) for {2}",
                      questsCount->min, spawnObjects.size(), type);
    questsCount->min = questsCount->current = points;
  }
  questsCount->max = std::min(questsCount->max, points);
}

void SpawnObjects::ChoosePoints() {
  FitCountToPoints();
  const int32_t least = engine::Maths::ToInt32(questsCount->min);
  // Never below `least`, so the random call gets at least 1. A range of 2 to 4 makes it GetRnd(3),
  // which adds 0 to 2.
  const int32_t most = std::max(least, engine::Maths::ToInt32(questsCount->max));
  const int32_t count = least + ExtensionMethods::GetRnd(most - least + 1);

  std::vector<int32_t> candidates(spawnObjects.size());
  std::iota(candidates.begin(), candidates.end(), 0);
  int32_t placed = 0;
  while (placed < count && !candidates.empty()) {
    // The loop relies on this call to take the drawn index out of `candidates`; otherwise it could
    // go on forever when too few points are free.
    const int32_t index = ExtensionMethods::GetAtRandom(candidates, 0, 100, true);
    Morvik::Spawn* point = spawnObjects[index];
    if (!point || !SpawnObjectsContainer()->PointAvailable(point->transform, group, minDistance)) continue;
    // On the master this records the point at once, so the next PointAvailable already takes it
    // into account. On other clients the container ignores the call, though it still counts as
    // placed here.
    SpawnObjectsContainer()->Spawn(id, index, point, InteractivesAt(point), group);
    placed++;
  }
  if (placed < count) {
    DebugTools::Error(this, DebugSubject::DEV1, "Can't spawn anymore ({0} of {1}). Type: {2}. Group: {3}",
                      placed, count, type, group);
  }
}

engine::SceneObject* SpawnObjects::TemplateFor(Morvik::Spawn* point) const {
  return point->customPrefab ? point->customPrefab : prefab;
}

// Counts on the template, since the master needs the number of ids before any copy exists.
int32_t SpawnObjects::InteractivesAt(Morvik::Spawn* point) const {
  engine::SceneObject* original = TemplateFor(point);
  return original ? static_cast<int32_t>(original->GetAllBelow<IInteractive>(true).size()) : 0;
}

// Guards Spawn against an index out of range, a missing point or template, a point filled before,
// and a wrong number of ids or an empty one. A refusal only logs a warning.
bool SpawnObjects::Accepts(int32_t pointIndex, const std::vector<std::string>& ids) {
  Morvik::Spawn* point =
      pointIndex >= 0 && pointIndex < std::ssize(spawnObjects) ? spawnObjects[pointIndex].Get() : nullptr;
  if (point && TemplateFor(point) && std::ranges::count(filled_, pointIndex) == 0 &&
      std::ssize(ids) == InteractivesAt(point) && std::ranges::count(ids, "") == 0)
    return true;
  DebugTools::Warning(this, DebugSubject::DEV1, "Spawner {0} can't put a thing with {1} ids on point {2}", id,
                      ids.size(), pointIndex);
  return false;
}

void SpawnObjects::Spawn(int32_t pointIndex, const std::vector<std::string>& ids) {
  if (!Accepts(pointIndex, ids)) return;
  // Noted for good, so a repeated announcement for this point is refused.
  filled_.push_back(pointIndex);
  Morvik::Spawn* point = spawnObjects[pointIndex];
  engine::SceneObject* thing = engine::Instantiate(TemplateFor(point), point->transform);
  // Drops any offset stored in the template, so the thing sits exactly on its point.
  thing->transform->SetLocalPosition({});
  GiveIds(thing, ids);  // before its start, at which its parts register under them
  SetUp(thing, point);
}

// Renames the point's object, not the thing placed on it.
void SpawnObjects::SetUp(engine::SceneObject*, Morvik::Spawn* point) {
  point->object->name = TemplateFor(point)->name;
}

// Missing points are left out, so positions in the result need not match the indexes that Spawn
// takes: from A, null, C the last one lands at 1 instead of 2.
std::vector<Ref<engine::Transform>> SpawnObjects::Spawns() {
  std::vector<Ref<engine::Transform>> places;
  for (Morvik::Spawn* point : spawnObjects) {
    if (point) {
      places.emplace_back(point->transform);
    } else {
      engine::Log::Error("Spawn is NULL", this);
    }
  }
  return places;
}

std::string SpawnObjects::PrefabName() const { return prefab ? prefab->name : std::string(); }

// Overwrites existing ids too. In a scene named "Map" the third spawner found becomes
// "Map.spawn.2".
void SpawnObjects::InitSpawnsObjects() {
  const engine::Scenes& scenes = engine::Client::Current().scenes;
  int32_t count = 0;
  for (SpawnObjects* spawner : scenes.All<SpawnObjects>())
    spawner->id = scenes.Name() + ".spawn." + std::to_string(count++);
  DebugTools::Log(DebugSubject::DEV1, "Inited: {0}", count);
}

void SpawnObjects::Describe(engine::Type& type) {
  type.Field("id", &SpawnObjects::id);
  type.Field("questID", &SpawnObjects::questID);
  type.Field("type", &SpawnObjects::type);
  type.Field("group", &SpawnObjects::group);
  type.Field("prefab", &SpawnObjects::prefab);
  type.Field("spawnObjects", &SpawnObjects::spawnObjects);
  type.Field("questsCount", &SpawnObjects::questsCount);
  type.Field("searchForSpawns", &SpawnObjects::searchForSpawns);
  type.Field("minDistance", &SpawnObjects::minDistance);
  type.Method("InitSpawnsObjects", &SpawnObjects::InitSpawnsObjects);
}
ENGINE_TYPE(SpawnObjects)

}  // namespace Morvik
