/*
 * Keeps the list of maps and the current one, and turns requests into scene changes. Maps() fills
 * the list on first use, and MapsDictionary() builds its index from it. A request passes from
 * Reaction to LoadLevelRequest, which settles the name, looks up the map, announces a battle and
 * begins the load. The current map changes only in OnSceneLoaded, when the engine reports the
 * arrival, so during a load it is still the old one.
 */
#include "world/levels/Scenes.h"

#include "core/console/Cheat.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/references/IReference.h"
#include "data/references/ReferenceCollection.h"
#include "data/references/ReferenceType.h"
#include "engine/content/Resources.h"
#include "engine/maths/Maths.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "world/input/ICursorController.h"
#include "world/maps/MapEntity.h"
#include "world/maps/MapEntitySimple.h"

namespace Morvik {

using engine::Client;
using engine::Log;
using engine::Text;

void Scenes::WhenCreated() {
  PlainService::WhenCreated();
  transform->Root()->object->KeepAcrossScenes();
  Client::Current().scenes.loaded.Add(this, &Scenes::OnSceneLoaded);
  // Maps() puts in at least one entry, so front() is valid. Until a scene arrives this is the
  // first of the list, whichever scene is running.
  current_ = Maps().front();
}

void Scenes::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  SubscribeToRoom();
  ExtensionsBase::AddSubscriber(StaticType::Console, this);
}

void Scenes::WhenDestroyed() {
  PlainService::WhenDestroyed();
  // Without this the next scene would call into a destroyed object.
  Client::Current().scenes.loaded.Remove(this, &Scenes::OnSceneLoaded);
}

void Scenes::SubscribeToRoom() {
  ExtensionsBase::AddSubscriber(StaticType::Connector, this);
  ExtensionsBase::AddSubscriber(StaticType::Master, this);
}

// Maps

const std::vector<Ref<IMapEntity>>& Scenes::Maps() {
  if (!maps_.empty()) return maps_;
  if (auto* references = ExtensionsBase::GetRefs<ReferenceCollection>(ReferenceType::Scenes)) {
    for (IReference* reference : references->Items()) {
      // Entries of another class are left out; if no map remains, the next source is tried.
      if (auto* map = As<IMapEntity>(reference)) maps_.push_back(map);
    }
  }
  if (maps_.empty()) {
    for (MapEntity* map : engine::Resources::LoadAll<MapEntity>("Entities/Maps")) maps_.push_back(map);
  }
  if (maps_.empty()) maps_.push_back(New<MapEntitySimple>(Client::Current().scenes.Name()));
  return maps_;
}

engine::Map<std::string, Ref<IMapEntity>>& Scenes::MapsDictionary() {
  if (mapsDictionary_) return *mapsDictionary_;
  mapsDictionary_.emplace();
  for (IMapEntity* map : Maps()) {
    const std::string path = Text::ToLower(map->Path());
    if (!mapsDictionary_->contains(path)) mapsDictionary_->set(path, map);
  }
  return *mapsDictionary_;
}

std::vector<Ref<IMapEntity>> Scenes::GetMapsByType(MapType mapType) {
  // A copy, so that the filter below doesn't thin out the shared list.
  std::vector<Ref<IMapEntity>> maps = Maps();
  std::erase_if(maps, [&](IMapEntity* map) { return map->MapType() != mapType; });
  return maps;
}

IMapEntity* Scenes::AddMap(const std::string& path) {
  // Goes into the dictionary only: Maps(), GetMapsByType and GetRandomMap don't see a map added
  // here.
  return MapsDictionary().set(path, New<MapEntitySimple>(path));
}

IMapEntity* Scenes::GetMapEntity(const std::string& path) {
  if (const Ref<IMapEntity>* map = MapsDictionary().find(path)) return *map;
  Log::Error(Text::Format("Scene by name '{0}' is not found!", path), this);
  return nullptr;
}

bool Scenes::InBattle() {
  if (!current_) current_ = Maps().front();
  return current_->IsBattle();
}

std::string Scenes::GetRandom(MapType, const std::vector<std::string>&) {
  throw engine::NotImplemented("Scenes::GetRandom");
}

std::string Scenes::GetRandomMap() {
  battleScenes_.clear();
  for (IMapEntity* map : Maps()) {
    // A negative mapId switches the last test off. After the cheat SetMap with 3, only maps with
    // the id 3 remain; with -1 all ids count again.
    if (map->IsBattle() && map->IsAvailable() && (mapId < 0 || map->ID() == mapId)) {
      battleScenes_.push_back(map->Path());
    }
  }
  return ExtensionMethods::RandomElement(battleScenes_);
}

// Requests

void Scenes::Reaction(Message message, const Params& parameters) {
  if (message == Message::Cheat) return OnCheat(parameters);
  if (message != Message::LoadLevelRequest) return;
  Log::Warning("LoadLevelRequest: " + ExtensionMethods::ToStringDebug(parameters), this);
  LoadLevelRequest(parameters);
}

void Scenes::OnCheat(const Params& parameters) {
  const Cheat cheat = parameters.Get<Cheat>();
  if (cheat == Cheat::TimeScale) Client::Current().clock.SetScale(parameters.Get<float>());
  if (cheat == Cheat::SetMap) mapId = engine::Maths::ToInt32(parameters.Get<float>());
}

void Scenes::LoadLevelRequest(const Params& parameters) {
  std::string name = parameters.Get<std::string>();
  // An empty name asks for a random battle map. If there is none, it stays empty and is looked up
  // like any other name.
  if (name.empty()) name = GetRandomMap();
  IMapEntity* map = GetMapEntity(name);
  if (!map) return;
  // Sent before the load begins, so subscribers hear ToBattle ahead of the first progress.
  SendEventOnRequest(name, map);
  if (parameters.Get<bool>()) {
    Start(LoadAsync(name));
  } else {
    LoadLevel(name);
  }
}

void Scenes::SendEventOnRequest(const std::string& sceneName, IMapEntity* map) {
  if (map->IsBattle()) Event(Message::ToBattle, {sceneName, map});
}

void Scenes::LoadLevel(const std::string& sceneName) {
  // Fixed marks before and after the call, not measured progress; the 1 comes from OnSceneLoaded.
  Event(Message::LevelLoading, {0.85f});
  LoadLevelMethod(sceneName);
  Event(Message::LevelLoading, {0.95f});
}

// Takes a copy of the name, since the caller's string may be gone while the routine still runs.
Routine Scenes::LoadAsync(std::string sceneName) {
  const Ref<engine::SceneLoad> load = Client::Current().scenes.LoadAsync(sceneName);
  while (!load->IsDone()) {
    Event(Message::LevelLoading, {load->Progress()});
    co_await engine::FrameEnd();
  }
}

void Scenes::OnSceneLoaded() {
  SubscribeToRoom();  // those services may belong to the new scene
  const std::string& name = Client::Current().scenes.Name();
  // The keys are in lower case, so the scene "Arena" is found under "arena".
  if (const Ref<IMapEntity>* known = MapsDictionary().find(Text::ToLower(name))) {
    current_ = *known;
  } else {
    Log::Error(name + " is absent in maps, fix it!", this);
    // Fills the gap, so that there is a current map in any case and the next arrival of this scene
    // finds it.
    current_ = AddMap(Text::ToLower(name));
  }

  // The current map is set before the events below, so a subscriber that asks for it while
  // handling them gets the new one.
  IMapEntity* map = current_;
  auto* cursor = OptionalServices::CursorController();
  // A battle map leaves the cursor as it is.
  if (cursor && !map->IsBattle()) cursor->EnableCursor(true);
  Event(Message::LevelLoading, {1.0f});
  const std::string line =
      Text::Format("LevelLoaded: current.ID '{0}', current.Path '{1}', current.IsBattle '{2}'!", map->ID(),
                   map->Path(), map->IsBattle());
  Log::Info(ExtensionMethods::FormatString(line, "color:orange"), this);
  Event(Message::LevelLoaded, {map->ID(), map->Path(), map->IsBattle(), map});
}

void Scenes::Describe(engine::Type& type) { type.Field("mapId", &Scenes::mapId); }
ENGINE_TYPE(Scenes)

}  // namespace Morvik
