#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Map.h"
#include "engine/outside/rooms/Protocol.h"

namespace engine {

class WireReader;
class WireWriter;

// The server of the room service: lobbies, rooms, their masters and objects. It handles one message at a time
// and tells everybody concerned at once, so all hear of a room in one order. It knows no sockets and no
// clock, and needs no Client: a carrier brings its messages and calls Update.
class RoomServer {
 public:
  // One connection; the carrier gives the numbers.
  using Peer = uint32_t;

  class Carrier {
   public:
    // In the order of the calls. Only a sample may be lost.
    virtual void Send(Peer peer, std::string_view message, bool isSample) = 0;
    // After what was sent to it.
    virtual void Close(Peer peer) = 0;

   protected:
    ~Carrier() = default;
  };

  // Answers with the player's id, or with none to keep him out.
  using Check = std::function<std::optional<std::string>(
      const std::string& appId, const std::string& username, const std::string& token)>;
  // None lets everybody in, and nobody has a checked id.
  Check check;
  // Gets one line for each client that is dropped.
  std::function<void(const std::string&)> log;

  explicit RoomServer(Carrier& carrier) : carrier_(carrier) {}

  void Accept(Peer peer);
  // A peer that sends anything but a valid request, or more than its share, is dropped.
  void Receive(Peer peer, std::string_view message);
  // Its connection has ended. Harmless for one that is gone already.
  void Lose(Peer peer);
  // The carrier has to get rid of it. Harmless for one that is gone already.
  void Expel(Peer peer, const std::string& why);
  // Sends the lists and counts that are due, and drops who takes too long to enter. `now` is in seconds from
  // any start.
  void Update(double now);
  size_t PeerCount() const { return guests_.size(); }
  bool HasEntered(Peer peer) const;

 private:
  // The values stay as they came over the wire.
  using Properties = Map<std::string, std::string>;
  struct Lobby;
  struct Room;

  // How much somebody may still send. It fills up with time.
  struct Allowance {
    double bytes = protocol::bytesAtOnce;
    double time = 0;  // at which it had that many

    void Refill(double now);
  };

  // It outlives its connections until its allowance is full again, so that reconnecting gains nothing.
  struct Account {
    size_t connections = 0;
    Allowance allowance;
  };

  struct Guest {
    Peer peer = 0;
    Lobby* lobby = nullptr;    // none until it has been let in
    bool isListening = false;  // it is in that lobby, and hears its lists
    Room* room = nullptr;
    int32_t number = 0;  // in its room
    std::string id = {}, nickname = {};
    Properties properties = {};
    Account* account = nullptr;  // none without a checked id
    Allowance allowance = {};    // for as long as it has no account
    std::optional<double> entersBy = {};
  };

  struct Room {
    std::string name;
    bool isNamedByMaker = false;
    uint8_t places = 0;
    bool isOpen = true, isVisible = true;
    Properties properties;
    std::vector<std::string> lobbyKeys;
    std::vector<Guest*> guests;  // in the order of their coming: the first is the master
    int32_t lastNumber = 0;
    Map<int32_t, std::string> objects;  // the notices of their making by view id, for those who come later
    std::map<int32_t, size_t> objectBytes;  // their lengths, summed up by owner
  };

  // What clients must have in common to meet. The server has no content, so each names the templates of which
  // its game makes objects. Who names others than the rest is no longer of their version, and stays alone.
  struct Game {
    std::string appId, version;
    std::vector<std::string> templates;

    friend auto operator<=>(const Game&, const Game&) = default;
  };

  // All clients of one game, and their rooms.
  struct Lobby {
    const Game* game = nullptr;
    std::vector<Guest*> guests;
    std::map<std::string, Room> rooms;
    bool isListStale = false, areCountsStale = false;
    double nextList = 0;
    double earliestList = 0;  // however stale it is: the longer a list, the less often it is sent
  };

  void Handle(Guest& guest, std::string_view message);
  // Counts what the request in hand has cost the server so far, in all. Raises an error when the guest has
  // less left.
  void Charge(Guest& guest, size_t bytes);
  void DropStrangers();
  void Drop(Guest& guest, DisconnectCause cause, const std::string& why);
  void Enter(Guest& guest, WireReader& request);
  void Introduce(Guest& guest, WireReader& request);
  void JoinLobby(Guest& guest);
  static WireWriter ListOf(const Lobby& lobby);
  void SendList(Lobby& lobby);
  void SendCounts(Lobby& lobby);
  void Send(const Guest& guest, const WireWriter& notice);

  // In RoomServer.Rooms.cpp.
  void HandleInRoom(Guest& guest, protocol::Request code, WireReader& request);
  std::string NewRoomName(const Lobby& lobby);
  void CreateRoom(Guest& guest, WireReader& request);
  void JoinRoom(Guest& guest, WireReader& request);
  void Seat(Guest& guest, Room& room);
  void DropTwin(const Guest& guest, const std::string& roomName);
  void LeaveRoom(Guest& guest);
  void FreeName(Lobby& lobby, Room& room);
  void ChangeRoom(Guest& guest, protocol::Request code, WireReader& request);
  void RaiseEvent(Guest& guest, WireReader& request);
  void Instantiate(Guest& guest, WireReader& request);
  void PassSample(Guest& guest, WireReader& request);
  // Passes on what a guest has to say to all others, and to himself if he wants that.
  void Relay(Guest& guest, const WireWriter& notice, bool toSender, bool isSample);
  void SendAll(const Room& room, const WireWriter& notice, const Guest* except = nullptr,
               bool isSample = false);

  static bool Owns(const Guest& guest, int32_t viewId);
  static std::string ReadName(WireReader& request);
  // Returns the properties with those of the request over them.
  static Properties Merged(Properties properties, WireReader& request);
  static void Write(WireWriter& notice, const Properties& properties);
  static void Write(WireWriter& notice, const Guest& guest);
  static void Write(WireWriter& notice, const Room& room, const Properties& properties);

  Carrier& carrier_;
  std::map<Peer, Guest> guests_;
  std::map<Game, Lobby> lobbies_;
  std::map<std::string, Account> accounts_;  // by checked id
  uint64_t roomsNamed_ = 0;
  double now_ = 0;      // of the last Update
  size_t sent_ = 0;     // bytes that the request in hand has made the server send
  size_t charged_ = 0;  // of them, or of the request
};

}  // namespace engine
