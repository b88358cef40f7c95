#pragma once

#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "data/levels/MapType.h"
#include "world/levels/IScenesManager.h"

namespace Morvik {

class DataSceneBase;
class DataScenesBase;

// The scene service of games whose maps are records of the player. A request is LoadLevelRequest [map type,
// reference id, players], of which the id, if there is one, decides. The answers go to everybody: RequestPage
// [Loading, record, players], LevelLoading [progress] and LevelLoaded [record, map type].
class SimpleScenesManager : public StaticBehaviour, public virtual IScenesManager {
 public:
  bool changePages = true;  // asks for the loading page

  Morvik::StaticType StaticType() override { return StaticType::ScenesManager; }
  void Reaction(Message message, const Params& parameters) override;

  bool InBattle() override;
  IMapEntity* Current() override;
  std::string GetRandom(MapType mapType, const std::vector<std::string>& availables) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  // None, and a line in the log, when the profile has no maps.
  DataScenesBase* DataScenes();
  Routine LoadAsync(std::string sceneName, Value players);
  void OnSceneLoaded();
  Link<DataScenesBase> dataScenes_;
  Ref<DataSceneBase> sceneToLoad_;
  MapType loadingMapType_ = MapType::None;
  int32_t mapId_ = -1;  // from the console: random battles only on this map
  Routine loadingCoroutine_;
};

}  // namespace Morvik
