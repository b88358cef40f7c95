#pragma once

#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "economy/prices/IPrice.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Map.h"
#include "projects/minor/wendrake/road/LevelGeneratorBlock.h"
#include "projects/minor/wendrake/road/RoadUnit.h"
#include "projects/minor/wendrake/road/SpawnResque.h"

namespace Morvik::WENDRAKE {

// A road that is laid from blocks, one behind the other. A stage is a row of neutral blocks and a road with
// traffic; behind the last one stands the farm. At the end of each stage but the first somebody waits.
class RoadLevel : public BehaviourBase {
 public:
  using Objects = std::vector<Ref<engine::SceneObject>>;

  std::vector<Ref<SpawnResque>> spawns;  // none: all below
  Ref<SpawnResque> playerSpawn;          // none: the first of team 0
  Ref<engine::Transform> root;           // of all blocks
  bool started = false;                  // play has begun
  int32_t blocksCount = 5;               // stages
  std::vector<LevelGeneratorBlock> blocks;
  // The blocks of each stage: "neutral", "road" and "farm".
  std::vector<engine::Map<std::string, Objects>> instantiated;
  Ref<IPrice> reward;
  std::vector<Ref<RoadUnit>> units;  // who still waits, by stage

  void Init();
  // Begins the traffic anew.
  void ResetSpawns();
  void StartGame(IPrice* price);

  // The first stage has `startCount` places, and each further one has one more. Of the neutral blocks only
  // those with these indexes are taken; none: all.
  void Generate(int32_t startCount, const std::vector<int32_t>& blockIndexes = {});
  // Adds a block to a stage, and answers where the next one begins.
  engine::Vector3 Create(int32_t index, int32_t blockId, const engine::Vector3& endPosition,
                         const std::vector<int32_t>& blockIndexes = {});
  int32_t GetNeutralCount(int32_t stage);
  // A place; with an error in the log there is none. At the farm it is the same one for all.
  engine::Transform* GetBlock(int32_t stage, int32_t index);

  // Puts somebody at the end of each stage, with a look of his own.
  void SetAnimals(const std::string& prefab, const Objects& animals);
  // The next one who waits, or none. He waits no more.
  RoadUnit* GetAnimal();

  // By their kind; of two with the same one the later counts.
  const engine::Map<int32_t, LevelGeneratorBlock>& BlocksDictionary();

  static void Describe(engine::Type& type);

 protected:
  void WhenDestroyed() override { ClearUnits(); }

  // None where the stage has none of them.
  Objects* BlocksOf(int32_t stage, const char* kind);

 private:
  void ClearUnits();

  engine::Map<int32_t, LevelGeneratorBlock> blocksDictionary_;
};

}  // namespace Morvik::WENDRAKE
