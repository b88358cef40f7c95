/*
 * Lays a road piece by piece and keeps the pieces by stage and kind, so that units can ask for
 * their places. Generate comes first; GetBlock and SetAnimals read what it has stored. Each stage
 * is a row of neutral places followed by a road, and the farm closes the level as a stage of its
 * own. One animal waits at the end of each later stage that has neutral places, until GetAnimal
 * hands it over.
 */
#include "projects/minor/wendrake/road/RoadLevel.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::WENDRAKE {

using engine::Log;
using engine::Vector3;

namespace {

// These names are the keys of a stage's lists, so callers of BlocksOf must use the same strings.
const char* NameOf(int32_t kind) {
  switch (kind) {
    case LevelGeneratorBlock::Road:
      return "road";
    case LevelGeneratorBlock::Farm:
      return "farm";
    default:
      return "neutral";
  }
}

}  // namespace

// May be called again: a filled list and a playerSpawn that is already set are kept. The search
// sees only spawns that are below this object at the time.
void RoadLevel::Init() {
  if (spawns.empty()) {
    for (SpawnResque* spawn : object->GetAllBelow<SpawnResque>()) spawns.push_back(spawn);
  }
  const auto first = std::ranges::find_if(spawns, [](SpawnResque* spawn) { return spawn->team == 0; });
  if (!playerSpawn && first != spawns.end()) playerSpawn = *first;
}

void RoadLevel::ResetSpawns() {
  for (SpawnResque* spawn : spawns) {
    if (spawn->team == SpawnResque::traffic) spawn->ResetSpawn();
  }
}

// The price may be null when the level has no reward.
void RoadLevel::StartGame(IPrice* price) {
  reward = price;
  started = true;
}

const engine::Map<int32_t, LevelGeneratorBlock>& RoadLevel::BlocksDictionary() {
  // Filled at the first call, so blocks changed after that are not noticed.
  if (blocksDictionary_.empty()) {
    for (const LevelGeneratorBlock& block : blocks) blocksDictionary_.set(block.size, block);
  }
  return blocksDictionary_;
}

void RoadLevel::Generate(int32_t startCount, const std::vector<int32_t>& blockIndexes) {
  Vector3 end;
  for (int32_t stage = 0; stage < blocksCount; stage++) {
    // Each stage has one place more than the last, for the animal that joins: from 5 animals the
    // stages get 5, 6, 7 places and so on.
    for (int32_t i = 0; i < startCount + stage; i++)
      end = Create(stage, LevelGeneratorBlock::Neutral, end, blockIndexes);
    end = Create(stage, LevelGeneratorBlock::Road, end);
  }
  // With a blocksCount of 6 the roads belong to stages 0 to 5 and the farm is stage 6.
  Create(blocksCount, LevelGeneratorBlock::Farm, end);
}

Vector3 RoadLevel::Create(int32_t index, int32_t blockId, const Vector3& endPosition,
                          const std::vector<int32_t>& blockIndexes) {
  const LevelGeneratorBlock* kind = BlocksDictionary().find(blockId);
  Objects candidates;
  // An empty index list allows all pieces of the kind. Otherwise only the listed ones count, and
  // indexes outside the items are dropped.
  if (kind && blockIndexes.empty()) candidates = kind->items;
  for (const int32_t item : blockIndexes) {
    if (kind && item >= 0 && item < std::ssize(kind->items)) candidates.push_back(kind->items[item]);
  }
  if (candidates.empty()) {
    Log::Error(engine::Text::Format("There is no block of the kind {0}", blockId));
    // The next piece then begins where this one would have.
    return endPosition;
  }
  engine::SceneObject* block = engine::Instantiate(ExtensionMethods::RandomElement(candidates), root);
  block->transform->SetPosition(endPosition);
  // Pieces go into the newest stage, so stages must be created in rising order.
  if (index >= std::ssize(instantiated)) instantiated.emplace_back();
  instantiated.back()[NameOf(blockId)].push_back(block);
  // Read only after the block has been moved, because the next piece starts at this world
  // position.
  return block->transform->Find("end_point")->Position();
}

RoadLevel::Objects* RoadLevel::BlocksOf(int32_t stage, const char* kind) {
  return stage >= 0 && stage < std::ssize(instantiated) ? instantiated[stage].find(kind) : nullptr;
}

int32_t RoadLevel::GetNeutralCount(int32_t stage) {
  const Objects* places = BlocksOf(stage, "neutral");
  return places ? static_cast<int32_t>(places->size()) : 0;
}

// Returns the place where a unit should stand, or null with a line in the log when the stage or
// the index doesn't exist.
engine::Transform* RoadLevel::GetBlock(int32_t stage, int32_t index) {
  const auto fail = [](const char* what, int32_t number) {
    Log::Error(what + std::to_string(number));
    return nullptr;
  };
  const auto stages = static_cast<int32_t>(instantiated.size());
  if (stage < 0 || stage >= stages) return fail("Block is too big: ", stage);
  // The last stage is taken for the farm, where the index is ignored and all share the first
  // point.
  if (stage == stages - 1) {
    const Objects* farms = BlocksOf(stage, "farm");
    return farms ? farms->front()->transform->Find("points")->Child(0) : fail("farm is absent: ", stage);
  }
  const Objects* places = BlocksOf(stage, "neutral");
  if (!places) return fail("Blocks neutral are absent: ", stage);
  if (index < 0 || index >= std::ssize(*places)) return fail("index is too big: ", index);
  return (*places)[index]->transform->Find("target_point");
}

void RoadLevel::ClearUnits() {
  for (RoadUnit* unit : units) {
    // A unit may have been destroyed elsewhere, so empty references are passed over.
    if (unit) engine::Scenes::Destroy(unit->object);
  }
  units.clear();
}

void RoadLevel::SetAnimals(const std::string& prefab, const Objects& animals) {
  ClearUnits();
  // Stage 0 is left out because the player's own column begins there.
  for (int32_t stage = 1; stage < std::ssize(instantiated); stage++) {
    const Objects* places = BlocksOf(stage, "neutral");
    if (!places) continue;
    RoadUnit* unit = engine::Instantiate(ResourcesLoader()->Load<RoadUnit>(prefab));
    if (!unit) return;
    engine::Transform* point = places->back()->transform->Find("target_point");
    unit->SetModel(engine::Instantiate(ExtensionMethods::RandomElement(animals)));
    unit->transform->SetPosition(point->Position());
    unit->transform->SetRotation(point->Rotation());
    constexpr int32_t firstColumn = 5;
    // Stage 1 gives 6 and stage 2 gives 7. The controller numbers the animal anew when it joins
    // the column.
    unit->Index = unit->CurrentIndex = stage + firstColumn;
    unit->CurrentStage = stage;
    unit->SetTarget(ExtensionMethods::GetOrAdd<TargetPointResque>(point->object));
    units.push_back(unit);
  }
}

// Units were added by rising stage, so the front one waits at the nearest stage not yet taken.
// Once it has left the list, ClearUnits no longer destroys it and the caller has to look after it.
RoadUnit* RoadLevel::GetAnimal() {
  if (units.empty()) return nullptr;
  RoadUnit* first = units.front();
  units.erase(units.begin());
  return first;
}

void RoadLevel::Describe(engine::Type& type) {
  type.Field("spawns", &RoadLevel::spawns);
  type.Field("playerSpawn", &RoadLevel::playerSpawn);
  type.Field("root", &RoadLevel::root);
  type.Field("blocksCount", &RoadLevel::blocksCount);
  type.Field("blocks", &RoadLevel::blocks);
}
ENGINE_TYPE(RoadLevel)

}  // namespace Morvik::WENDRAKE
