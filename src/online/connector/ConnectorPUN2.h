#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "data/references/ReferenceGetter.h"
#include "engine/outside/rooms/Room.h"
#include "engine/outside/rooms/RoomListener.h"
#include "online/connector/IConnector.h"

namespace engine {
class RoomService;
}

namespace Morvik {

// The connector on the room service. It finds a room whose map has a free place in the player's team, or
// makes one, and carries the events of the match. A game's subclass fills `players` and handles the events.
class ConnectorPUN2 : public StaticBehaviour, public virtual IConnector, public virtual engine::RoomListener {
 public:
  bool debug = false;
  ReferenceGetter battles{ReferenceType::Longs, "longs.battles"};
  int32_t connectCount = 5;  // searches after the first, before it makes a room of its own
  std::vector<Ref<TeamSettings>> teamsSettings;  // "0" and "1" at least
  std::string AppId;
  std::string version = "0.01";
  // Each event that is accepted, after ProcessOnEvent.
  engine::Event<NetEvent, const Params&> eventReceived;

  Morvik::StaticType StaticType() override { return StaticType::Connector; }
  // Hands Disconnect on to its subscribers: whoever runs the match's rules acts on it.
  void Reaction(Message message, const Params& parameters) override;

  std::string AppID() override;
  void SetAppID(const std::string& id) override;
  bool IsMaster() override;
  bool Ready() override { return ready_; }
  void SetReady(bool ready) { ready_ = ready; }
  int32_t OnlineCount() override;
  int32_t InGameCount() override;
  bool IsConnected() override;
  int32_t RealPlayersCount() override;
  int32_t PlayersCount() override { return static_cast<int32_t>(players.size()); }
  int32_t MaxPlayersCount() override;
  int32_t Loaded() override { return loaded_; }
  void SetLoaded(int32_t count) override { loaded_ = count; }
  engine::Map<std::string, Ref<IPlayer>>& Players() override { return players; }
  engine::Map<std::string, Ref<TeamSettings>>& Teams() override;
  // The local player's, for the search and for new rooms. A subclass sets them in OnConnected.
  virtual int64_t Team() { return team_; }
  virtual void SetTeam(int64_t team) { team_ = team; }
  virtual int64_t Level() { return level_; }
  virtual void SetLevel(int64_t level) { level_ = level; }
  // None outside a room.
  const engine::Room* CurrentRoom();

  void Connect(const std::string& roomName) override;
  void Disconnect() override;
  // These two raise an error.
  void CheckOnStart() override;
  engine::SceneObject* SpawnWithTeam(bool ai, const std::string& weaponId) override;

  void SendConnected(IPlayer*) override {}
  void SendNetEvent(NetEvent netEvent, const Params& data) override;
  void SendNetEventToOthers(NetEvent netEvent, const Params& data) override;
  engine::SceneObject* DoInstantiate(const std::string& path, bool scene, const Params& parameters) override;
  // None while there is no such view.
  engine::NetworkView* Find(int32_t viewId);
  // Who has raised the event that is being handled; whether he is the master; and whether the view is his, as
  // those of the room are the master's.
  engine::Participant* EventSender() const { return sender_; }
  bool SenderIsMaster();
  bool SenderOwns(int32_t viewId);

  static void Describe(engine::Type& type);

 protected:
  static engine::RoomService& Rooms();
  // A connection was refused, and another is made as soon as there is a new token.
  bool AwaitsToken() const { return awaitsToken_; }

  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDestroyed() override;

  // Connection and search, in ConnectorPUN2.cpp.
  void OnRegionListReceived(const std::vector<std::string>& regions) override;
  void OnConnected() override;
  void OnConnectedToMaster() override;
  void OnCustomAuthenticationFailed() override;
  void OnDisconnected(engine::DisconnectCause cause) override;
  void OnJoinedLobby() override;
  void OnLeftLobby() override;
  void OnRoomListUpdate(const std::vector<engine::RoomDescription>& rooms) override;
  // Starts the search, unless it runs.
  virtual void TryToJoinRoom();
  // On one of these maps, or on any.
  virtual void CreateRoom(const std::vector<std::string>& randoms);
  // Empty leaves it to the service.
  virtual std::string NameOfNewRoom() { return roomName; }
  void OnCreatedRoom() override;
  void OnCreateRoomFailed(const std::string& message) override;
  void OnJoinedRoom() override;
  void OnJoinRoomFailed(const std::string& message) override;
  void OnLeftRoom() override;
  void OnRoomPropertiesUpdate() override;
  void OnPlayerPropertiesUpdate(engine::Participant* player) override;
  void OnMasterClientSwitched(engine::Participant* newMaster) override;
  // There is no room, and this client stops trying. The warning offers the way to the hub, and goes by
  // itself.
  virtual void ShowWarning(const std::string& title, const std::string& text, const std::string& detail,
                           bool isDisconnect);

  // Events and players, in ConnectorPUN2.Events.cpp.
  // Gets only what its sender may raise: the events of the master from the master, and those that speak for a
  // unit from its owner.
  virtual void ProcessOnEvent(NetEvent netEvent, const Params& parameters);
  void OnPlayerLeftRoom(engine::Participant* otherPlayer) override;
  void OnInstantiated(engine::NetworkView* view, engine::Participant* maker) override;
  // The serialised player whom a participant has published. None, and a line in the log, when that has no
  // "id", or another one than the service has checked.
  Dictionary* DataOf(engine::Participant* participant);

  engine::Map<std::string, Ref<IPlayer>> players;
  std::vector<engine::RoomDescription> roomList;  // as the lobby has last told it
  std::string roomName;                           // of the squad; empty for any room
  std::string mapId;                              // of the last room that this client made

 private:
  void OnPingCompleted(const std::string& region);
  Routine Join(std::string name);
  void StartJoin();
  Routine Search();
  bool FindRoom(std::vector<std::string>& candidates);
  bool IsFree(const engine::RoomDescription& room);
  void StopRoutines();
  void OnTokenRenewed(bool isRenewed);
  int32_t PlacesOf(const std::string& team);
  double BattlesCount();
  void ShowDisconnectWarning(const std::string& detail);

  void OnEvent(uint8_t code, const Params& content, engine::Participant* sender) final;
  bool MayRaise(NetEvent netEvent, const Params& parameters);
  void LogEvent(std::string_view format, NetEvent netEvent, const Params& parameters, std::string_view color);

  engine::Map<std::string, Ref<TeamSettings>> teams_;
  int64_t team_ = 0;
  int64_t level_ = 0;
  int32_t loaded_ = 0;
  bool ready_ = false;
  Routine join_, search_;
  int32_t numberConnect_ = 0;
  bool roomListUpdated_ = false;
  bool awaitsToken_ = false, isTokenNew_ = false;
  std::set<std::string> badRooms_;  // of which the log has been told
  Link<engine::Participant> sender_;
};

}  // namespace Morvik
