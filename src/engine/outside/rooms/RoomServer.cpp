#include "engine/outside/rooms/RoomServer.h"

#include <algorithm>

#include "engine/objects/Text.h"
#include "engine/outside/rooms/Wire.h"

namespace engine {

using protocol::Notice;
using protocol::Request;

namespace {

constexpr std::string_view onlyRegion = "local";
// A search goes on only when a list comes, so one comes even when nothing has changed. Clients may count on
// one in 2 s, however late Update is called.
constexpr double listPeriod = 1.5;

}  // namespace

void RoomServer::Accept(Peer peer) { guests_.try_emplace(peer, Guest{.peer = peer}); }

void RoomServer::Receive(Peer peer, std::string_view message) {
  const auto found = guests_.find(peer);
  if (found == guests_.end()) return;
  try {
    Handle(found->second, message);
  } catch (const WireError& error) {
    Drop(found->second, DisconnectCause::InvalidMessage, error.what());
  }
}

void RoomServer::Lose(Peer peer) {
  const auto found = guests_.find(peer);
  if (found == guests_.end()) return;
  Guest& guest = found->second;
  if (guest.room) LeaveRoom(guest);
  if (guest.lobby) {
    std::erase(guest.lobby->guests, &guest);
    guest.lobby->areCountsStale = true;
  }
  guests_.erase(found);
}

void RoomServer::Update(double now) {
  std::erase_if(lobbies_, [](const auto& entry) { return entry.second.guests.empty(); });
  for (auto& [key, lobby] : lobbies_) {
    if (std::exchange(lobby.areCountsStale, false)) SendCounts(lobby);
    if (std::exchange(lobby.isListStale, false) || now >= lobby.nextList) {
      lobby.nextList = now + listPeriod;
      SendList(lobby);
    }
  }
}

// Each request is read to its end before anything changes: half of one has no effect.
void RoomServer::Handle(Guest& guest, std::string_view message) {
  if (message.size() > protocol::longestRequest) throw WireError("a message is too long");
  WireReader request(message);
  const auto code = static_cast<Request>(request.Byte());
  switch (code) {
    case Request::ListRegions:
      return Send(guest, WireWriter(Notice::Regions).Count(1).Text(onlyRegion));
    case Request::Ping:
      return Send(guest, WireWriter(Notice::Pong).Text(onlyRegion));
    case Request::Enter:
      return Enter(guest, request);
    case Request::Leave:
      carrier_.Close(guest.peer);
      return Lose(guest.peer);
    default:
      break;
  }
  if (!guest.lobby) throw WireError("it has not been let in");
  if (code == Request::Introduce) return Introduce(guest, request);
  if (guest.room) return HandleInRoom(guest, code, request);
  switch (code) {
    case Request::JoinLobby:
      return JoinLobby(guest);
    case Request::CreateRoom:
      return CreateRoom(guest, request);
    case Request::JoinRoom:
      return JoinRoom(guest, request);
    default:
      throw WireError("this is no request outside a room");
  }
}

void RoomServer::Drop(Guest& guest, DisconnectCause cause, const std::string& why) {
  if (log) log(Text::Format("Client {0} is dropped: {1}", int64_t{guest.peer}, why));
  Send(guest, WireWriter(Notice::Dropped).Byte(static_cast<uint8_t>(cause)));
  carrier_.Close(guest.peer);
  Lose(guest.peer);
}

void RoomServer::Enter(Guest& guest, WireReader& request) {
  if (guest.lobby) throw WireError("it enters twice");
  if (request.Text() != onlyRegion) throw WireError("there is no such region");
  const std::string appId = ReadName(request);
  const std::string version = ReadName(request);
  const std::string username = ReadName(request);
  const std::string token(request.Text());
  std::vector<std::string> templates = request.Texts();
  request.End();

  if (check) {
    std::optional<std::string> id;
    try {
      id = check(appId, username, token);
    } catch (const std::exception& error) {
      // The matches under way must outlive a backend that fails.
      return Drop(guest, DisconnectCause::AuthenticationFailed,
                  std::string("the check fails: ") + error.what());
    }
    if (!id) return Drop(guest, DisconnectCause::AuthenticationFailed, "its username and token are refused");
    guest.id = *id;
  }
  auto& [game, lobby] = *lobbies_.try_emplace({appId, version, std::move(templates)}).first;
  lobby.game = &game;
  guest.lobby = &lobby;
  guest.lobby->guests.push_back(&guest);
  guest.lobby->areCountsStale = true;
  Send(guest, WireWriter(Notice::Welcome));
}

void RoomServer::Introduce(Guest& guest, WireReader& request) {
  std::string nickname = ReadName(request);
  Properties properties = Merged(guest.properties, request);
  request.End();
  guest.nickname = std::move(nickname);
  guest.properties = std::move(properties);
  if (!guest.room) return;
  WireWriter notice(Notice::Introduced);
  Write(notice, guest);
  SendAll(*guest.room, notice);
}

void RoomServer::JoinLobby(Guest& guest) {
  guest.isListening = true;
  guest.lobby->isListStale = true;
  Send(guest, WireWriter(Notice::JoinedLobby));
}

void RoomServer::SendList(Lobby& lobby) {
  if (std::ranges::none_of(lobby.guests, &Guest::isListening)) return;
  WireWriter rooms;
  size_t count = 0;
  for (const auto& [name, room] : lobby.rooms) {
    if (!room.isVisible || count == protocol::mostValues) continue;
    Properties shown;
    for (const std::string& key : room.lobbyKeys) {
      if (const std::string* value = room.properties.find(key)) shown.set(key, *value);
    }
    Write(rooms, room, shown);
    count++;
  }
  WireWriter notice(Notice::RoomList);
  notice.Count(count).Raw(rooms.Bytes());
  for (const Guest* guest : lobby.guests) {
    if (guest->isListening) Send(*guest, notice);
  }
}

void RoomServer::SendCounts(Lobby& lobby) {
  WireWriter notice(Notice::Counts);
  notice.Int(static_cast<int32_t>(lobby.guests.size()))
      .Int(static_cast<int32_t>(
          std::ranges::count_if(lobby.guests, [](Guest* guest) { return guest->room; })));
  for (const Guest* guest : lobby.guests) Send(*guest, notice);
}

void RoomServer::Send(const Guest& guest, const WireWriter& notice) {
  carrier_.Send(guest.peer, notice.Bytes(), false);
}

std::string RoomServer::ReadName(WireReader& request) {
  const std::string_view name = request.Text();
  if (name.size() > protocol::longestName) throw WireError("a name is too long");
  return std::string(name);
}

RoomServer::Properties RoomServer::Merged(Properties properties, WireReader& request) {
  for (size_t left = request.Count(); left > 0; left--) {
    const std::string_view key = request.Text();
    properties.set(key, std::string(request.RawProperty()));
  }
  size_t size = 0;
  for (auto [key, value] : properties) size += key.size() + value.size();
  if (size > protocol::largestProperties || properties.size() > protocol::mostValues)
    throw WireError("properties are too large");
  return properties;
}

void RoomServer::Write(WireWriter& notice, const Properties& properties) {
  notice.Count(properties.size());
  for (auto [key, value] : properties) notice.Text(key).Raw(value);
}

void RoomServer::Write(WireWriter& notice, const Guest& guest) {
  Write(notice.Int(guest.number).Text(guest.id).Text(guest.nickname), guest.properties);
}

void RoomServer::Write(WireWriter& notice, const Room& room, const Properties& properties) {
  Write(notice.Text(room.name).Byte(room.places).Flag(room.isOpen).Flag(room.isVisible), properties);
}

}  // namespace engine
