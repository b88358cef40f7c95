#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/objects/Map.h"
#include "engine/outside/rooms/Protocol.h"
#include "engine/outside/rooms/Room.h"
#include "engine/outside/rooms/RoomLine.h"
#include "engine/outside/rooms/RoomListener.h"

namespace engine {

class NetworkView;
class SceneObject;
class WireReader;

// A client's way to other players: Client::Current().Of<RoomService>(). Its requests answer whether they were
// sent; one that doesn't fit the moment is refused, never queued. The listener hears what comes of them.
class RoomService {
 public:
  // For the server's check of who this is.
  struct Credentials {
    std::string username, token;
  };

  RoomDialer dial;  // set by whoever runs the client; without it, Connect is refused
  Link<RoomListener> listener;
  // For the next connection. Only clients with the same id and version meet.
  std::string appId, appVersion;
  Credentials credentials;
  // For a server to which messages can be read on the way: the token stays here, and each connection gets a
  // ticket for it from the backend.
  bool hidesToken = false;
  float sendRate = 10;  // samples of each own object in a second

  RoomService() = default;
  RoomService(const RoomService&) = delete;
  ~RoomService();

  bool Connect();
  // `done` gets the code of the nearest region.
  bool PingRegions(Event<const std::string&> done);
  bool ConnectToRegion(const std::string& region);
  // Leaves the room at once, and all networked objects vanish. The listener hears of it in the next frame.
  void Disconnect();
  // From Connect to the end of the connection, a client must not rest: others may wait for it.
  bool IsActive() const { return stage_ != Stage::Offline; }
  // It has been let in.
  bool IsConnected() const { return stage_ >= Stage::Connected; }
  // The clients of this application, and those of them in rooms; 0 while not connected.
  int32_t PlayersOnline() const { return online_; }
  int32_t PlayersInRooms() const { return inRooms_; }
  // What the others learn of this client, until it disconnects. The properties are added to those before.
  bool Introduce(const std::string& nickname, const Dictionary& properties);

  bool JoinLobby();
  // The server names a room that has no name. Its list shows the properties with the given keys.
  bool CreateRoom(const RoomDescription& room, const std::vector<std::string>& lobbyKeys);
  // Only from the lobby, and not while another room is being joined.
  bool JoinRoom(const std::string& name);

  // None outside a room.
  const Room* CurrentRoom() const { return room_ ? &*room_ : nullptr; }
  bool IsMaster() const { return room_ && room_->master->isLocal; }
  // These show in CurrentRoom when the server has told everybody, this client too.
  bool SetRoomOpen(bool open);
  bool SetRoomVisible(bool visible);
  bool SetRoomProperties(const Dictionary& properties);
  // To the others, or to all. Wire.h lists the values that travel; any other is an error in the log.
  bool RaiseEvent(uint8_t code, const Params& content, bool toSenderToo);

  // Copies a template of the content folders with a NetworkView here at once, and on all who are in the room
  // or join it. Only the master makes objects for the room. None when it fails.
  SceneObject* Instantiate(const std::string& path, const Vector3& position, const Quaternion& rotation,
                           const Params& data, bool forRoom);
  NetworkView* FindView(int32_t viewId) const;
  // Whether a view with this id is this client's: those of the room are the master's.
  bool Owns(int32_t viewId) const;

  // The start and the end of a frame.
  void Receive();
  void Send();

 private:
  enum class Stage : uint8_t {
    Offline,
    Calling,
    ChoosingRegion,
    Entering,
    Connected,
    JoiningLobby,
    InLobby,
    JoiningRoom,
    InRoom
  };

  // Sends what the function writes, unless that can't travel.
  template <class Function>
  bool Ask(protocol::Request code, const Function& write);
  template <class... Taken, class... Given>
  void Tell(void (RoomListener::*callback)(Taken...), const Given&... arguments);
  bool Dial();
  void End(DisconnectCause cause);
  void HangUp();

  void Handle(std::string_view message);
  // Raises an error at any other stage: the server answers only what was asked.
  void Advance(Stage from, Stage to);
  void HandleInRoom(protocol::Notice code, WireReader& notice);
  void EnterRoom(WireReader& notice);
  void RemoveParticipant(WireReader& notice);

  // None for a path that is not among `templates_`.
  SceneObject* FindTemplate(const std::string& path) const;
  void CheckForeignView(int32_t viewId, const Participant* maker) const;
  SceneObject* Make(Participant* maker, WireReader& making);
  void ReadSample(WireReader& notice);
  void WriteSamples();
  // Those of one participant, or all.
  void DestroyObjects(std::optional<int32_t> owner);

  std::string ticket_;  // or the token
  std::unique_ptr<RoomLine> line_;
  Stage stage_ = Stage::Offline;
  Stage beforeJoining_ = Stage::Offline;
  uint32_t connection_ = 0;  // counts those that have ended: any callback may end the one that calls it
  Event<const std::string&> pinged_;
  std::optional<std::vector<std::string>> templates_;  // those with a view, from the first connection on
  int32_t online_ = 0, inRooms_ = 0;
  std::optional<Room> room_;
  int32_t ownNumber_ = 0;
  Map<int32_t, Link<NetworkView>> views_;
  int32_t ownViews_ = 0, roomViews_ = 0;  // the last serial numbers
  double nextSamples_ = 0;
};

}  // namespace engine
