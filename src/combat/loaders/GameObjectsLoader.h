#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "data/references/AssetBundleType.h"
#include "engine/scene/Component.h"

namespace Morvik {

// Takes all templates of one bundle when the hub is first shown, and scatters them over the spawn points of
// each level.
class GameObjectsLoader : public engine::Component, public Subscriber {
 public:
  using Templates = std::vector<Ref<engine::SceneObject>>;

  std::string spawnsParentName;  // of the object whose active children are the spawn points
  AssetBundleType assetBundleType = AssetBundleType::None;
  float probability = 0.5f;  // that a point gets something
  std::vector<Message> spawnMessages = {Message::LevelLoaded, Message::HeroChase};

  const Templates& Container() const { return container_; }

  virtual void Load();
  // None when there is no point.
  virtual engine::SceneObject* GetRandomSpawn();
  virtual void FindSpawns();
  virtual void Spawn();
  virtual void PrepareModelToSpawn(engine::SceneObject* /*model*/) {}
  // None for -1; the first one for an index past the end.
  virtual engine::SceneObject* InstantiateModel(int32_t index, engine::Transform* parent,
                                                const Templates& container);
  // In the place of the parent, but not below it.
  virtual engine::SceneObject* InstantiateModel(engine::SceneObject* resource, engine::Transform* parent);

  std::string Description() override;
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

  // By the rule of InstantiateModel.
  engine::SceneObject* Choose(int32_t index, const Templates& container);

 private:
  Routine SpawnRoutine();

  Templates container_;
  std::vector<Ref<engine::SceneObject>> spawners_;
  bool loaded_ = false;
};

}  // namespace Morvik
