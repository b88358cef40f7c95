/*
 * Keeps the guests of a room server from Accept to Lose and answers what they send. Receive
 * charges each message to an allowance and gives it to Handle, which asks for a successful Enter
 * before any request about lobbies or rooms. Guests with the same application, version and
 * templates share a lobby. A WireError ends in Receive, which drops the guest; every way out leads
 * through Lose, which deletes the Guest, so no reference to it may be used afterwards. Changes
 * mark a lobby's list or counts as stale, and Update, which also sets the clock for all else,
 * sends them.
 */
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
// Tested before each room is written, so a list may pass it by one room.
constexpr size_t longestList = 384 * 1024;  // bytes; the rooms beyond are left out
constexpr double listBytesPerSecond = 128 * 1024;

}  // namespace

void RoomServer::Accept(Peer peer) { guests_.try_emplace(peer, Guest{.peer = peer}); }

void RoomServer::Receive(Peer peer, std::string_view message) {
  const auto found = guests_.find(peer);
  if (found == guests_.end()) return;
  try {
    if (message.size() > protocol::longestRequest) throw WireError("a message is too long");
    sent_ = charged_ = 0;
    Charge(found->second, message.size() + protocol::messageOverhead);
    // This may lead to Lose, which erases the guest and leaves `found` dangling. So the peer is
    // looked up again before the second charge.
    Handle(found->second, message);
    // A few bytes may have made the server send all properties of a room to everybody in it.
    if (guests_.contains(peer)) Charge(found->second, sent_);
  } catch (const WireError& error) {
    Drop(found->second, DisconnectCause::InvalidMessage, error.what());
  }
}

void RoomServer::Allowance::Refill(double now) {
  // An empty allowance is full again after 2 s: 1 MiB at 512 KiB per second.
  bytes = std::min(bytes + (now - time) * protocol::bytesPerSecond, protocol::bytesAtOnce);
  time = now;
}

// Takes only what exceeds the earlier charges for the same message: after 300, a charge of 1000
// takes 700 more. So a message costs the largest of the amounts, not their sum. Once the guest has
// an account, all its connections draw on one allowance.
void RoomServer::Charge(Guest& guest, size_t bytes) {
  if (bytes <= charged_) return;
  Allowance& allowance = guest.account ? guest.account->allowance : guest.allowance;
  allowance.Refill(now_);
  allowance.bytes -= static_cast<double>(bytes - std::exchange(charged_, bytes));
  if (allowance.bytes < 0) throw WireError("it sends too much");
}

bool RoomServer::HasEntered(Peer peer) const {
  const auto found = guests_.find(peer);
  return found != guests_.end() && found->second.lobby;
}

void RoomServer::Expel(Peer peer, const std::string& why) {
  const auto found = guests_.find(peer);
  if (found != guests_.end()) Drop(found->second, DisconnectCause::ConnectionLost, why);
}

// LeaveRoom needs the lobby, and room and lobby hold pointers to the guest, so he is erased last.
// An unknown peer is ignored, which covers one that Drop has removed already.
void RoomServer::Lose(Peer peer) {
  const auto found = guests_.find(peer);
  if (found == guests_.end()) return;
  Guest& guest = found->second;
  if (guest.room) LeaveRoom(guest);
  if (guest.lobby) {
    std::erase(guest.lobby->guests, &guest);
    guest.lobby->areCountsStale = true;
  }
  if (guest.account) guest.account->connections--;
  guests_.erase(found);
}

void RoomServer::Update(double now) {
  now_ = now;
  DropStrangers();
  for (auto& [id, account] : accounts_) account.allowance.Refill(now);
  // An account outlives its connections until its allowance is full, so reconnecting brings no
  // fresh one. The comparison can be exact, since Refill caps the value at this very constant.
  std::erase_if(accounts_, [](const auto& entry) {
    return entry.second.connections == 0 && entry.second.allowance.bytes == protocol::bytesAtOnce;
  });
  // An empty lobby has no rooms left, because each room goes with its last guest.
  std::erase_if(lobbies_, [](const auto& entry) { return entry.second.guests.empty(); });
  for (auto& [key, lobby] : lobbies_) {
    if (std::exchange(lobby.areCountsStale, false)) SendCounts(lobby);
    if ((lobby.isListStale && now >= lobby.earliestList) || now >= lobby.nextList) SendList(lobby);
  }
}

void RoomServer::DropStrangers() {
  // Expel erases from guests_, so the late ones are gathered first and dropped after the loop.
  std::vector<Peer> late;
  for (auto& [peer, guest] : guests_) {
    // The time runs from the first Update that sees the guest, not from Accept.
    if (!guest.entersBy) guest.entersBy = now_ + protocol::secondsToEnter;
    if (!guest.lobby && now_ > *guest.entersBy) late.push_back(peer);
  }
  for (Peer peer : late) Expel(peer, "it has not entered in time");
}

// Each request is read to its end before anything changes: half of one has no effect.
void RoomServer::Handle(Guest& guest, std::string_view message) {
  WireReader request(message);
  const auto code = static_cast<Request>(request.Byte());
  // These four are answered even before Enter. Leave ends the whole connection, not just the stay
  // in a room.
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
  // The notice has to go before Close. The client learns only the cause, while the reason stays in
  // the log. After Lose the guest is gone, so callers return at once.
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
    Account& account = accounts_[*id];
    if (account.connections >= protocol::mostConnections)
      return Drop(guest, DisconnectCause::AuthenticationFailed, "its account has too many connections");
    // Counted only together with setting guest.account, because Lose takes one off wherever that
    // is set. A guest refused above has neither.
    account.connections++;
    guest.account = &account;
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
  // Merged into a copy, so an error leaves both the nickname and the properties as they were.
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
  Send(guest, WireWriter(Notice::JoinedLobby));
  Send(guest, ListOf(*guest.lobby));
}

WireWriter RoomServer::ListOf(const Lobby& lobby) {
  // Written apart, as the count goes before the rooms but is known only after them.
  WireWriter rooms;
  size_t count = 0;
  for (const auto& [name, room] : lobby.rooms) {
    if (!room.isVisible || count == protocol::mostValues || rooms.Bytes().size() > longestList) continue;
    Properties shown;
    size_t size = 0;
    for (const std::string& key : room.lobbyKeys) {
      const std::string* value = room.properties.find(key);
      // The sum grows even by what is left out: of sizes 600, 500 and 10 just the first is shown,
      // as 1100 and 1110 pass 1024.
      if (value && (size += key.size() + value->size()) <= protocol::largestListing) shown.set(key, *value);
    }
    Write(rooms, room, shown);
    count++;
  }
  WireWriter notice(Notice::RoomList);
  notice.Count(count).Raw(rooms.Bytes());
  return notice;
}

void RoomServer::SendList(Lobby& lobby) {
  lobby.isListStale = false;
  // Set before the return below, so a lobby where nobody listens comes up again only after the
  // period, not at each Update.
  lobby.nextList = now_ + listPeriod;
  if (std::ranges::none_of(lobby.guests, &Guest::isListening)) return;
  const WireWriter notice = ListOf(lobby);
  // A list of 64 KiB holds back the next change for 0.5 s. Beyond 192 KiB, listPeriod ends the
  // wait first.
  lobby.earliestList = now_ + static_cast<double>(notice.Bytes().size()) / listBytesPerSecond;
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
  // Receive charges this to the guest whose message caused it. What Update sends is charged to
  // nobody, as the next Receive sets sent_ to 0.
  sent_ += notice.Bytes().size() + protocol::messageOverhead;
  carrier_.Send(guest.peer, notice.Bytes(), false);
}

std::string RoomServer::ReadName(WireReader& request) {
  const std::string_view name = request.Text();
  if (name.size() > protocol::longestName) throw WireError("a name is too long");
  return std::string(name);
}

// Values stay encoded as they came, and Write passes them on raw. The limits apply to the merged
// result, so a replaced value counts once.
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

// The caller gives the properties, since a lobby shows a selection and the guests of the room see
// all.
void RoomServer::Write(WireWriter& notice, const Room& room, const Properties& properties) {
  Write(notice.Text(room.name).Byte(room.places).Flag(room.isOpen).Flag(room.isVisible), properties);
}

}  // namespace engine
