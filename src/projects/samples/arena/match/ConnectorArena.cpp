/*
 * Takes the player from the lobby into a room with its map, and back again. Reaction() drives two
 * routines: Stay() waits for the login, connects and then watches the connection, while Leave()
 * lets the fighter exit first. Whether stay_ runs decides which messages count: ToBattle before a
 * match, Disconnect and ToHangar during one. OnJoinedRoom() asks for the scene that fits mapId.
 */
#include "projects/samples/arena/match/ConnectorArena.h"

#include <filesystem>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/levels/IMapEntity.h"
#include "data/levels/MapType.h"
#include "data/references/AssetBundleType.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/outside/rooms/RoomService.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/match/MatchArena.h"
#include "world/levels/IAssetBundlesLoader.h"
#include "world/levels/Scenes.h"

namespace Morvik::Samples {

void ConnectorArena::Reaction(Message message, const Params& parameters) {
  if (!stay_.IsRunning()) {
    if (message == Message::ToBattle) Start(Stay(), &stay_);
  } else if (message == Message::Disconnect) {
    if (!leave_.IsRunning()) Start(Leave(), &leave_);
  } else if (message == Message::ToHangar) {
    // Both are stopped before the base hears Disconnect, or Stay() would take the closing
    // connection for a lost one and warn of it.
    stay_.Stop();
    leave_.Stop();
    ConnectorPUN2::Reaction(Message::Disconnect, parameters);
  }
}

std::vector<std::string> ConnectorArena::Maps() {
  std::vector<std::string> all, available;
  for (IMapEntity* map : As<Morvik::Scenes>(ScenesManager())->GetMapsByType(MapType::Battle)) {
    all.push_back(map->Path());
    if (map->IsAvailable()) available.push_back(map->Path());
  }
  std::vector<std::string>& maps = available.empty() ? all : available;
  // With maps a and b, and a played last, b remains. A single map stays, so that the list isn't
  // emptied.
  if (maps.size() > 1) std::erase(maps, mapId);
  return maps;
}

Routine ConnectorArena::Stay() {
  for (float waited = 0; Rooms().credentials.token.empty() && waited < loginTime; waited += 0.1f)
    co_await Seconds(0.1f);
  // The loop after this wants two idle checks in a row: an idle one adds 1, an active one sets it
  // back to 0, and 2 ends it, about 0.4 seconds after the loss.
  Connect("");
  // Between two attempts to connect, none is active for a frame.
  for (int32_t idle = 0; idle < 2; idle = Rooms().IsActive() || AwaitsToken() ? 0 : idle + 1)
    co_await Seconds(0.2f);

  // The connection is lost. Its warning can be closed without its button, or goes by itself.
  constexpr float warningTime = 5;
  ExtensionsBase::Reaction(StaticType::UI, Message::LockCursor, {false});
  co_await Seconds(warningTime);
  // Sent while stay_ still runs, as Reaction() ignores ToHangar otherwise.
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar);
}

void ConnectorArena::OnCreateRoomFailed(const std::string& message) {
  ConnectorPUN2::OnCreateRoomFailed(message);
  Disconnect();
}

void ConnectorArena::OnJoinedRoom() {
  ConnectorPUN2::OnJoinedRoom();
  // A map knows its scene by name, the bundle by its whole path.
  auto* bundles = OptionalServices::AssetBundlesLoader();
  for (const std::string& scene : bundles->GetAllScenesPath(AssetBundleType::Scenes)) {
    // A path "maps/Yard.unity" gives "yard", so mapId must be in lower case to match.
    if (engine::Text::ToLower(std::filesystem::path(scene).stem().string()) == mapId)
      return ExtensionsBase::Reaction(StaticType::UI, Message::LoadLevelRequest, {scene});
  }
  OnCreateRoomFailed(mapId);
}

Routine ConnectorArena::Leave() {
  MatchArena* match = MatchArena::Current();
  if (match && match->Player()) match->Player()->Exit();
  co_await Seconds(0.1f);  // so that the room still gets his farewell
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar);
}

void ConnectorArena::Describe(engine::Type& type) { type.Field("loginTime", &ConnectorArena::loginTime); }
ENGINE_TYPE(ConnectorArena)

}  // namespace Morvik::Samples
