/*
 * Turns a level request into a scene load and tells the interface about it. Reaction picks a
 * record and keeps it in sceneToLoad_, LoadAsync then starts the load and reports its progress,
 * and the engine's loaded event leads to OnSceneLoaded. The record stays after the load, and
 * Current and InBattle answer from it.
 */
#include "world/levels/SimpleScenesManager.h"

#include "core/console/Cheat.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "ui/pages/Page.h"
#include "world/maps/DataScenesBase.h"

namespace Morvik {

class IPlayer;

namespace {

// Finds the players by their type, not by their position in the request. The first match wins, and
// without one the result is an empty Value.
Value PlayersOf(const Params& parameters) {
  for (const Value& value : parameters) {
    if (value.Counts<engine::Map<std::string, Ref<IPlayer>>>()) return value;
  }
  return {};
}

}  // namespace

void SimpleScenesManager::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  engine::Client::Current().scenes.loaded.Add(this, &SimpleScenesManager::OnSceneLoaded);
}

void SimpleScenesManager::WhenDestroyed() {
  StaticBehaviour::WhenDestroyed();
  // Undoes the Add of WhenStarted. Left in the list, the handler could be called on a manager that
  // is gone.
  engine::Client::Current().scenes.loaded.Remove(this, &SimpleScenesManager::OnSceneLoaded);
}

DataScenesBase* SimpleScenesManager::DataScenes() {
  // Only a successful lookup is kept, so after a failure the next call tries again.
  if (!dataScenes_) dataScenes_ = ExtensionsBase::GetDatas<DataScenesBase>(ReferenceType::Scenes);
  if (!dataScenes_) engine::Log::Error("The profile has no scenes", this);
  return dataScenes_;
}

bool SimpleScenesManager::InBattle() {
  // Reaction stores only records that have a reference, so it isn't tested here. The answer is
  // already true while a battle is still loading.
  return sceneToLoad_ && sceneToLoad_->Reference()->MapType() == MapType::Battle;
}

IMapEntity* SimpleScenesManager::Current() { return sceneToLoad_; }

std::string SimpleScenesManager::GetRandom(MapType mapType, const std::vector<std::string>& availables) {
  DataScenesBase* scenes = DataScenes();
  if (!scenes) return "";
  // With mapId_ 7, the first available battle record whose ID is 7 wins, even if availables
  // doesn't name it. When there is none, the draw below decides.
  if (mapType == MapType::Battle && mapId_ >= 0) {
    for (DataSceneBase* scene : scenes->ItemsOf<DataSceneBase>()) {
      if (scene->IsBattle() && scene->ID() == mapId_ && scene->IsAvailable()) return scene->ReferenceId();
    }
  }
  DataSceneBase* scene = scenes->GetRandom(mapType, availables);
  return scene ? scene->ReferenceId() : "";
}

void SimpleScenesManager::Reaction(Message message, const Params& parameters) {
  // A negative number lifts the restriction again, since GetRandom heeds mapId_ only from 0 up.
  if (message == Message::Cheat && parameters.Get<Cheat>() == Cheat::SetMap)
    mapId_ = engine::Maths::ToInt32(parameters.Get<float>());
  if (message != Message::LoadLevelRequest) return;
  // Cleared before anything can fail, so that a request without a usable map leaves no current
  // one.
  sceneToLoad_ = nullptr;
  DataScenesBase* scenes = DataScenes();
  if (!scenes) return;
  const std::string id = parameters.Get<std::string>();
  // With an id the map type of the request isn't read. Without one, the type both steers the draw
  // and is announced at the end.
  loadingMapType_ = id.empty() ? parameters.Get<MapType>() : MapType::Battle;
  DataSceneBase* scene = id.empty() ? scenes->GetRandom(loadingMapType_) : scenes->GetItem<DataSceneBase>(id);
  if (!scene || !scene->Reference()) return;

  sceneToLoad_ = scene;
  // A request during a load changes what is announced, not what is loaded.
  if (loadingCoroutine_.IsRunning()) return;
  Start(LoadAsync(scene->Reference()->Path(), PlayersOf(parameters)), &loadingCoroutine_);
}

// Takes its arguments by value, because it goes on after Reaction has returned and references into
// the request would dangle.
Routine SimpleScenesManager::LoadAsync(std::string sceneName, Value players) {
  if (changePages) {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Loading, sceneToLoad_, players});
  }
  co_await engine::Seconds(0.1f);
  const Ref<engine::SceneLoad> load = engine::Client::Current().scenes.LoadAsync(sceneName);
  // Asks once a frame. A load that is done at the first test sends no LevelLoading at all.
  while (!load->IsDone()) {
    ExtensionsBase::Reaction(StaticType::UI, Message::LevelLoading, {load->Progress()});
    co_await engine::FrameEnd();
  }
  if (load->HasFailed())
    engine::Log::Error(engine::Text::Format("Level '{0}' was not loaded", sceneName), this);
}

void SimpleScenesManager::OnSceneLoaded() {
  // Doesn't check which scene was loaded: it sends the record and the type of the latest request,
  // and no record if that request found none.
  ExtensionsBase::Reaction(StaticType::UI, Message::LevelLoaded, {sceneToLoad_, loadingMapType_});
}

void SimpleScenesManager::Describe(engine::Type& type) {
  type.Field("changePages", &SimpleScenesManager::changePages);
}
ENGINE_TYPE(SimpleScenesManager)

}  // namespace Morvik
