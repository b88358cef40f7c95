#pragma once

#include <cstdint>
#include <string>

#include "core/services/IStatic.h"
#include "engine/objects/Map.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

class IPlayer;
class TeamSettings;
enum class NetEvent : uint8_t;

// The way into a room with other players, and the events between them.
class IConnector : public virtual IStatic {
 public:
  // Only clients with the same application id meet.
  virtual std::string AppID() = 0;
  virtual void SetAppID(const std::string& id) = 0;
  // This client decides for the room and runs its bots. False outside a room.
  virtual bool IsMaster() = 0;
  // All players have loaded the map.
  virtual bool Ready() = 0;
  // Players of the whole service, and those of them who are in rooms; 0 while not connected.
  virtual int32_t OnlineCount() = 0;
  virtual int32_t InGameCount() = 0;
  virtual bool IsConnected() = 0;
  // The clients in the room; and all who take part, bots and leavers too.
  virtual int32_t RealPlayersCount() = 0;
  virtual int32_t PlayersCount() = 0;
  virtual int32_t MaxPlayersCount() = 0;
  // How many players have loaded the map.
  virtual int32_t Loaded() = 0;
  virtual void SetLoaded(int32_t count) = 0;
  // Both by id.
  virtual engine::Map<std::string, Ref<IPlayer>>& Players() = 0;
  virtual engine::Map<std::string, Ref<TeamSettings>>& Teams() = 0;

  // Copies a template on all clients of the room. With `scene` the copy belongs to the room, else to this
  // client. None when that fails.
  template <class T>
  T* Instantiate(const std::string& path, bool scene, const Params& parameters) {
    engine::SceneObject* object = DoInstantiate(path, scene, parameters);
    return object ? object->Get<T>() : nullptr;
  }
  virtual engine::SceneObject* DoInstantiate(const std::string& path, bool scene,
                                             const Params& parameters) = 0;

  // Looks again whether the match can start.
  virtual void CheckOnStart() = 0;
  // Finds or makes a room: that of a squad, or any when the name is empty.
  virtual void Connect(const std::string& roomName) = 0;
  virtual void Disconnect() = 0;
  virtual engine::SceneObject* SpawnWithTeam(bool ai, const std::string& weaponId) = 0;
  // Announces a player who has no client of his own.
  virtual void SendConnected(IPlayer* player) = 0;
  // To all clients of the room. This one hears it too, later, in its place among the events of the others.
  virtual void SendNetEvent(NetEvent netEvent, const Params& data) = 0;
  virtual void SendNetEventToOthers(NetEvent netEvent, const Params& data) = 0;
};

}  // namespace Morvik
