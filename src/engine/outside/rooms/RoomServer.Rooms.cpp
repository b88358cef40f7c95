// What happens in a room: coming and going, events, objects and their streams.

#include "engine/outside/rooms/RoomServer.h"

#include <algorithm>

#include "engine/files/FileSystem.h"
#include "engine/outside/rooms/Wire.h"

namespace engine {

using protocol::Notice;
using protocol::Request;

// Requests to create or join a room end in the default here, and the error drops the sender, so
// nobody is in two rooms.
void RoomServer::HandleInRoom(Guest& guest, Request code, WireReader& request) {
  switch (code) {
    case Request::SetOpen:
    case Request::SetVisible:
    case Request::SetRoomProperties:
      return ChangeRoom(guest, code, request);
    case Request::RaiseEvent:
      return RaiseEvent(guest, request);
    case Request::Instantiate:
      return Instantiate(guest, request);
    case Request::Sample:
      return PassSample(guest, request);
    default:
      throw WireError("this is no request in a room");
  }
}

std::string RoomServer::NewRoomName(const Lobby& lobby) {
  std::string name;
  // The counter serves all lobbies. A player may have chosen such a name himself, so it goes on to
  // the next that this lobby lacks.
  do name = "Room " + std::to_string(++roomsNamed_);
  while (lobby.rooms.contains(name));
  return name;
}

void RoomServer::CreateRoom(Guest& guest, WireReader& request) {
  Room room;
  room.name = ReadName(request);
  // Noted before a name is filled in below: LeaveRoom frees only a name that the maker chose.
  room.isNamedByMaker = !room.name.empty();
  room.places = request.Byte();
  room.isOpen = request.Flag();
  room.isVisible = request.Flag();
  room.properties = Merged({}, request);
  room.lobbyKeys = request.Texts();
  request.End();

  std::map<std::string, Room>& rooms = guest.lobby->rooms;
  // An empty name never matches, since each room gets a name before it is stored.
  if (rooms.contains(room.name))
    return Send(guest, WireWriter(Notice::CreationFailed).Text("A room of this name exists already"));
  if (room.places == 0) return Send(guest, WireWriter(Notice::CreationFailed).Text("The room has no places"));
  if (!room.isNamedByMaker) room.name = NewRoomName(*guest.lobby);
  const std::string name = room.name;
  // Seat must get the room in the map, not the local one, because the guest keeps a pointer to it.
  Seat(guest, rooms[name] = std::move(room));
}

void RoomServer::JoinRoom(Guest& guest, WireReader& request) {
  const std::string name = ReadName(request);
  request.End();
  // Before the search: the twin's leaving may erase or rename the room, and it frees his place in
  // a full one.
  DropTwin(guest, name);
  const auto found = guest.lobby->rooms.find(name);
  const auto refuse = [&](std::string_view why) { Send(guest, WireWriter(Notice::JoinFailed).Text(why)); };
  if (found == guest.lobby->rooms.end()) return refuse("There is no such room");
  Room& room = found->second;
  // With 1000 view ids per owner, the highest number is 2147481. Its last view id, 2147481999,
  // still fits an int32_t.
  const bool hasNumbers = room.lastNumber < protocol::highestNumber;  // none is given twice
  if (!room.isOpen || !hasNumbers) return refuse("The room is closed");
  if (room.guests.size() >= room.places) return refuse("The room is full");
  Seat(guest, room);
}

// A player is in a room only once. Who comes again has lost his old connection, or has changed his device.
void RoomServer::DropTwin(const Guest& guest, const std::string& roomName) {
  const auto room = guest.lobby->rooms.find(roomName);
  // Without a check all ids are empty, and strangers would pass for twins. In a closed room the
  // twin stays, as the newcomer will be refused.
  if (guest.id.empty() || room == guest.lobby->rooms.end() || !room->second.isOpen) return;
  const auto twin = std::ranges::find(room->second.guests, guest.id, &Guest::id);
  if (twin != room->second.guests.end())
    Drop(**twin, DisconnectCause::JoinedElsewhere, "its player joins the room from elsewhere");
}

void RoomServer::Seat(Guest& guest, Room& room) {
  guest.isListening = false;
  guest.room = &room;
  guest.number = ++room.lastNumber;
  // At the end, since the front guest is the master. Joined is written after this, so the newcomer
  // finds himself among the participants.
  room.guests.push_back(&guest);
  guest.lobby->isListStale = guest.lobby->areCountsStale = true;

  WireWriter joined(Notice::Joined);
  Write(joined.Flag(guest.number == 1), room, room.properties);
  joined.Int(guest.number).Int(room.guests.front()->number).Count(room.guests.size());
  for (const Guest* each : room.guests) Write(joined, *each);
  Send(guest, joined);
  // The stored notices let the newcomer make the objects that exist already. They go straight to
  // the carrier and don't count in sent_.
  for (auto [viewId, notice] : room.objects) carrier_.Send(guest.peer, notice, false);

  WireWriter entered(Notice::Entered);
  Write(entered, guest);
  SendAll(room, entered, &guest);
}

// Lose calls this while the guest still has his lobby and number, which it needs. Once the last
// guest has left, the room is erased and `room` must not be used.
void RoomServer::LeaveRoom(Guest& guest) {
  Room& room = *std::exchange(guest.room, nullptr);
  std::erase(room.guests, &guest);
  guest.lobby->isListStale = true;
  if (room.guests.empty()) {
    guest.lobby->rooms.erase(guest.lobby->rooms.find(room.name));
    return;
  }
  if (guest.number == 1 && room.isNamedByMaker) FreeName(*guest.lobby, room);
  Map<int32_t, std::string> remaining;
  for (auto [viewId, notice] : room.objects) {
    // When guest 2 leaves, view 2001 goes (2001 / 1000 = 2), while view 5 stays with the room (5 /
    // 1000 = 0).
    if (viewId / protocol::viewsPerOwner != guest.number) remaining.set(viewId, std::move(notice));
  }
  room.objects = std::move(remaining);
  room.objectBytes.erase(guest.number);
  SendAll(room, WireWriter(Notice::Left).Int(guest.number).Int(room.guests.front()->number));
}

// A squad plays its next match in a room of the same name, while strangers may still be in this one.
void RoomServer::FreeName(Lobby& lobby, Room& room) {
  // Moving the map's node keeps the room at its address, so the guests' pointers to it hold. Key
  // and room.name must change together: LeaveRoom finds the entry by the name.
  auto entry = lobby.rooms.extract(room.name);
  entry.key() = room.name = NewRoomName(lobby);
  lobby.rooms.insert(std::move(entry));
}

void RoomServer::ChangeRoom(Guest& guest, Request code, WireReader& request) {
  Room& room = *guest.room;
  if (code == Request::SetRoomProperties) {
    // The sender answers only for what he has sent: it may be another who has filled the room's properties.
    WireReader alone = request;
    // An error here drops the sender, while one in the merge below only refuses the change. So 3
    // KiB are fine alone, but refused on top of 6 KiB of other keys, as the limit is 8 KiB.
    Merged({}, alone);
    alone.End();
    try {
      room.properties = Merged(room.properties, request);
    } catch (const WireError& error) {
      if (log) log("A change by client " + std::to_string(guest.peer) + " is refused: " + error.what());
      return;
    }
  } else {
    const bool flag = request.Flag();
    request.End();
    (code == Request::SetOpen ? room.isOpen : room.isVisible) = flag;
  }
  guest.lobby->isListStale = true;
  WireWriter notice(Notice::RoomChanged);
  Write(notice, room, room.properties);
  SendAll(room, notice);
}

void RoomServer::RaiseEvent(Guest& guest, WireReader& request) {
  const bool toSender = request.Flag();
  // Taken whole, to be passed on as it came. The reads below only prove it well-formed, and throw
  // before anything is sent.
  const std::string_view event = request.Rest();
  request.Byte();
  request.SkipValues();
  request.End();
  Relay(guest, WireWriter(Notice::Event).Int(guest.number).Raw(event), toSender, false);
}

void RoomServer::Instantiate(Guest& guest, WireReader& request) {
  const std::string_view making = request.Rest();
  const int32_t viewId = request.Int();
  const std::string path = ReadName(request);
  request.Vector();
  request.Rotation();
  request.SkipValues();
  request.End();
  Room& room = *guest.room;
  if (!FileSystem::IsSafe(path)) throw WireError("an object's path leads out of the content");
  if (!std::ranges::count(guest.lobby->game->templates, path))
    throw WireError("an object is of no template with a view");
  // Guest 3 may give 3000 to 3999, and the master also 1 to 999, each once while the object is in
  // the room.
  if (!Owns(guest, viewId) || room.objects.contains(viewId)) throw WireError("it may not give this view id");

  WireWriter notice(Notice::Instantiated);
  notice.Int(guest.number).Raw(making);
  // What the master makes for the room counts for owner 0, apart from his own. LeaveRoom clears a
  // leaver's sum, but that of owner 0 lasts as long as the room.
  size_t& owned = room.objectBytes[viewId / protocol::viewsPerOwner];
  if (owned + notice.Bytes().size() > protocol::largestObjects) throw WireError("its objects are too large");
  owned += notice.Bytes().size();
  room.objects.set(viewId, notice.Bytes());
  SendAll(room, notice, &guest);
}

void RoomServer::PassSample(Guest& guest, WireReader& request) {
  const std::string_view sample = request.Rest();
  const int32_t viewId = request.Int();
  request.SkipValues();
  request.End();
  if (!Owns(guest, viewId) || !guest.room->objects.contains(viewId))
    throw WireError("it streams a view that is not its own");
  Relay(guest, WireWriter(Notice::Sample).Raw(sample), false, true);
}

// It is paid for before it is sent: to a large room, one message may be more than all that he may send.
void RoomServer::Relay(Guest& guest, const WireWriter& notice, bool toSender, bool isSample) {
  const size_t listeners = guest.room->guests.size() - (toSender ? 0 : 1);
  // A notice of 100 bytes to five listeners costs 5 * (100 + 128) = 1140. SendAll adds the same to
  // sent_, so the last charge in Receive takes nothing more.
  Charge(guest, listeners * (notice.Bytes().size() + protocol::messageOverhead));
  SendAll(*guest.room, notice, toSender ? nullptr : &guest, isSample);
}

void RoomServer::SendAll(const Room& room, const WireWriter& notice, const Guest* except, bool isSample) {
  for (const Guest* guest : room.guests) {
    if (guest == except) continue;
    carrier_.Send(guest->peer, notice.Bytes(), isSample);
    sent_ += notice.Bytes().size() + protocol::messageOverhead;
  }
}

bool RoomServer::Owns(const Guest& guest, int32_t viewId) {
  const int32_t owner = viewId / protocol::viewsPerOwner;
  // Without the first test, -5 would pass as the room's, as -5 / 1000 is 0 too. The guest must be
  // in a room.
  return viewId > 0 && (owner == 0 ? guest.room->guests.front() == &guest : owner == guest.number);
}

}  // namespace engine
