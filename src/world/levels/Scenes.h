#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/services/PlainService.h"
#include "data/levels/IMapEntity.h"
#include "engine/objects/Map.h"
#include "world/levels/IScenesManager.h"

namespace Morvik {

// The scene service of a shooter: it knows a list of maps and loads them by name. A request is
// LoadLevelRequest [name, asynchronous]; the answers, to its subscribers, are ToBattle [name, map] for a
// battle map, LevelLoading [progress] and LevelLoaded [id, path, is a battle, map].
//
// A request is looked up as it is written, an arrived scene by its name in lower case: give maps and their
// scenes the same name in lower case.
class Scenes : public PlainService, public virtual IScenesManager {
 public:
  int32_t mapId = -1;  // from 0 on: a random choice takes only maps with this id

  Morvik::StaticType StaticType() override { return StaticType::ScenesManager; }
  void Reaction(Message message, const Params& parameters) override;

  // The scenes of the catalogue; else the assets in Entities/Maps; else the running scene.
  const std::vector<Ref<IMapEntity>>& Maps();
  // By their paths in lower case; of two with the same one the first.
  engine::Map<std::string, Ref<IMapEntity>>& MapsDictionary();
  std::vector<Ref<IMapEntity>> GetMapsByType(MapType mapType);
  IMapEntity* CurrentMap() { return current_; }
  IMapEntity* Current() override { return current_; }
  bool InBattle() override;
  // Raises an error.
  std::string GetRandom(MapType mapType, const std::vector<std::string>& availables) override;

  // The paths among which the last random choice was made.
  virtual const std::vector<std::string>& BattleScenes() { return battleScenes_; }
  virtual void LoadLevelRequest(const Params& parameters);
  virtual void SendEventOnRequest(const std::string& sceneName, IMapEntity* map);
  virtual IMapEntity* GetMapEntity(const std::string& path);
  // Reports progress round LoadLevelMethod, which only subclasses fill.
  virtual void LoadLevel(const std::string& sceneName);
  virtual void LoadLevelMethod(const std::string& /*sceneName*/) {}
  virtual Routine LoadAsync(std::string sceneName);
  // The path of an available battle map; empty when there is none.
  virtual std::string GetRandomMap();

  static void Describe(engine::Type& type);

 protected:
  // Makes up a battle map for a scene that has no record.
  IMapEntity* AddMap(const std::string& path);

  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void OnCheat(const Params& parameters);
  void OnSceneLoaded();
  void SubscribeToRoom();

  std::vector<Ref<IMapEntity>> maps_;
  std::optional<engine::Map<std::string, Ref<IMapEntity>>> mapsDictionary_;
  Ref<IMapEntity> current_;
  std::vector<std::string> battleScenes_;
};

}  // namespace Morvik
