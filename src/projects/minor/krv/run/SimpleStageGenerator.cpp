/*
 * Builds a corridor of blocks with enemies and takes it down again. Generate clears the old
 * corridor and chains blocks through CreateBlock, which calls CreateEnemy where a spawn point
 * exists. The growing level_ list serves twice on the way: its last block gives the next one's
 * place, and its length raises the enemy's hit points.
 */
#include "projects/minor/krv/run/SimpleStageGenerator.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "data/values/DataLong.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "projects/minor/krv/data/ReferenceUnitKRV.h"
#include "projects/minor/krv/fight/EnemyKRV.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

using engine::Vector3;

GeneratedBlock* SimpleStageGenerator::GetStage(int32_t index) {
  // With the default 10 middle blocks the start is 0 and the end 11, so 12 gives null. The index
  // must not be negative.
  return index < std::ssize(level_) ? level_[index].Get() : nullptr;
}

engine::Map<bool, std::vector<ReferenceGetter>>& SimpleStageGenerator::EnemiesDict() {
  // Sorted once and then kept, so later changes to allEnemies have no effect. Kinds that yield no
  // unit are left out.
  if (enemiesDict_.empty()) {
    for (ReferenceGetter& kind : allEnemies) {
      if (auto* unit = kind.GetRef<KRV::ReferenceUnitKRV>()) enemiesDict_[unit->IsBoss()].push_back(kind);
    }
  }
  return enemiesDict_;
}

void SimpleStageGenerator::Generate() {
  Clear();
  const auto add = [this](const std::vector<Ref<engine::SceneObject>>& originals) {
    CreateBlock(ExtensionMethods::RandomElement(originals),
                level_.empty() ? nullptr : level_.back()->Block());
  };
  add(startBlocks);
  for (int32_t i = 0; i < blocksCount; i++) add(blocks);
  add(endBlocks);
}

void SimpleStageGenerator::Clear() {
  // The list is emptied first, so no block can be reached through level_ while it is being
  // destroyed, and a second Clear finds nothing to do.
  for (GeneratedBlock* block : std::exchange(level_, {})) engine::Scenes::Destroy(block->Block());
  for (engine::SceneObject* enemy : std::exchange(enemiesSpawned_, {})) engine::Scenes::Destroy(enemy);
}

void SimpleStageGenerator::CreateBlock(engine::SceneObject* original, engine::SceneObject* previous) {
  // The first block starts at the world's origin. A block that gets a successor needs a
  // "Logic/EndPoint".
  const Vector3 anchor = previous ? previous->transform->Find("Logic/EndPoint")->Position() : Vector3::Zero();
  engine::SceneObject* block = engine::Instantiate(original);
  block->transform->SetParent(transform);
  block->transform->SetPosition(anchor);
  const bool isBoss = engine::Text::Contains(original->name, "end");
  // Added before the enemy is made, because CreateEnemy takes the length of level_ as the block's
  // place, counted from 1.
  level_.push_back(New<GeneratedBlock>(block, isBoss, false));
  if (engine::Transform* spawn = block->transform->Find("Logic/EnemySpawn")) CreateEnemy(spawn, isBoss);
}

void SimpleStageGenerator::CreateEnemy(engine::Transform* spawn, bool isBoss) {
  ReferenceGetter kind = ExtensionMethods::RandomElement(EnemiesDict()[isBoss]);
  auto* unit = kind.GetRef<KRV::ReferenceUnitKRV>();
  auto* model = unit ? ResourcesLoader()->Load<engine::SceneObject>(unit->Prefab()) : nullptr;
  if (!model)
    return engine::Log::Error(
        engine::Text::Format("{0} has no {1} for a block", object->name, isBoss ? "boss" : "enemy"));

  engine::SceneObject* enemy = engine::Instantiate(enemyLogic);
  engine::Instantiate(model, enemy->transform);
  enemy->transform->SetParent(spawn);
  enemy->transform->SetPosition(spawn->Position());
  enemy->transform->SetRotation(spawn->Rotation());
  // One random number for all three axes keeps the proportions: a scale of 1 becomes 0.95 to 1.05.
  enemy->transform->SetLocalScale(spawn->LocalScale() +
                                  Vector3::One() * engine::Client::Current().random.Float(-0.05f, 0.05f));
  enemy->name = unit->GetString({"name"});

  auto* logic = ExtensionMethods::GetOrAdd<KRV::EnemyKRV>(enemy);
  logic->SetUnit(unit);
  auto* won = battles.GetData<DataLong>();
  const float runs = won ? static_cast<float>(won->Value()) : 0;
  logic->FirstStage = runs == 0;
  const float place = static_cast<float>(level_.size());
  // With the default factors, 20 hit points of the unit's own, the 4th block and 3 won runs give
  // 20 + 2 * 4 + 5 * 3 = 43. Times 1.2^3 = 1.728 that is 74.3, rounded to 74.
  const float hitPoints =
      unit->Settings()->Get(SettingName::HP)->current + blockKoefficient * place + stageKoefficient * runs;
  logic->SetHP(ExtensionMethods::Round(hitPoints * std::pow(q, runs), 0));
  logic->SetShootPoint();
  enemiesSpawned_.push_back(enemy);
}

void SimpleStageGenerator::Describe(engine::Type& type) {
  type.Field("blocksCount", &SimpleStageGenerator::blocksCount);
  type.Field("startBlocks", &SimpleStageGenerator::startBlocks);
  type.Field("blocks", &SimpleStageGenerator::blocks);
  type.Field("endBlocks", &SimpleStageGenerator::endBlocks);
  type.Field("enemyLogic", &SimpleStageGenerator::enemyLogic);
  type.Field("allEnemies", &SimpleStageGenerator::allEnemies);
  type.Field("battles", &SimpleStageGenerator::battles);
  type.Field("blockKoefficient", &SimpleStageGenerator::blockKoefficient);
  type.Field("stageKoefficient", &SimpleStageGenerator::stageKoefficient);
  type.Field("q", &SimpleStageGenerator::q);
}
ENGINE_TYPE(SimpleStageGenerator)

}  // namespace Morvik
