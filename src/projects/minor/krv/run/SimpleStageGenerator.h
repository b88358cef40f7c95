#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"
#include "engine/objects/Map.h"
#include "projects/minor/krv/run/GeneratedBlock.h"

namespace Morvik {

// Builds a new corridor whenever it is switched on: a start, so many blocks and an end, each beginning at the
// exit of the one before. Where a block has a "Logic/EnemySpawn", an enemy waits.
class SimpleStageGenerator : public BehaviourBase {
 public:
  using Blocks = std::vector<Ref<GeneratedBlock>>;

  int32_t blocksCount = 10;  // between the start and the end
  // Templates, of which one is drawn each time. Where the name has "end" in it, a boss waits.
  std::vector<Ref<engine::SceneObject>> startBlocks;
  std::vector<Ref<engine::SceneObject>> blocks;
  std::vector<Ref<engine::SceneObject>> endBlocks;
  Ref<engine::SceneObject> enemyLogic;  // carries the model of an enemy
  std::vector<ReferenceGetter> allEnemies = {{ReferenceType::Units, "units.mona"}};
  ReferenceGetter battles{ReferenceType::Longs, "longs.game.battles"};  // the runs that were won
  // Hit points for each block on the way and for each won run, and their growth by each won run.
  float blockKoefficient = 2;
  float stageKoefficient = 5;
  float q = 1.2f;

  Blocks& Level() { return level_; }
  // None beyond the end.
  GeneratedBlock* GetStage(int32_t index);
  // The kinds of enemies: the bosses under true.
  engine::Map<bool, std::vector<ReferenceGetter>>& EnemiesDict();

  void Generate();
  void Clear();
  void CreateBlock(engine::SceneObject* original, engine::SceneObject* previous);

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override { Generate(); }
  void WhenDisabled() override { Clear(); }

 private:
  void CreateEnemy(engine::Transform* spawn, bool isBoss);

  Blocks level_;
  std::vector<Ref<engine::SceneObject>> enemiesSpawned_;
  engine::Map<bool, std::vector<ReferenceGetter>> enemiesDict_;
};

}  // namespace Morvik
