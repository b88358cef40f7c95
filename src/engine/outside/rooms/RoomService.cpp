/*
 * Runs a client's side of the room protocol as a chain of stages, from calling a server over
 * choosing a region and entering to lobby and room. Requests check the stage, are written to a
 * buffer and go out on the line; Receive takes the answers at the start of a frame and turns them
 * into stage changes, room data and listener calls. Networked objects are kept by view id, and
 * Send streams samples of the client's own ones at the end of a frame. A listener or script may
 * end the connection from within a callback, so code that goes on afterwards compares
 * `connection_` or looks at `room_` or `line_` again.
 */
#include "engine/outside/rooms/RoomService.h"

#include <algorithm>

#include "engine/content/Resources.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/rooms/NetworkView.h"
#include "engine/outside/rooms/Wire.h"
#include "engine/scene/Callout.h"
#include "engine/scene/Client.h"

namespace engine {

using protocol::Notice;
using protocol::Request;

namespace {

RoomDescription ReadDescription(WireReader& notice) {
  // The braces fix the order of evaluation from left to right, so the reads follow the wire. In a
  // call with parentheses the order would be open.
  return {std::string(notice.Text()), notice.Byte(), notice.Flag(), notice.Flag(), notice.Properties()};
}

// What follows its number.
void ReadParticipant(WireReader& notice, Participant& participant) {
  participant.id = notice.Text();
  participant.nickname = notice.Text();
  participant.properties = notice.Properties();
}

// The number is checked before the participant joins the list: 0 stands for the room itself in
// view ids, and a duplicate would make Find ambiguous.
Participant* AddParticipant(WireReader& notice, Room& room) {
  auto* participant = New<Participant>();
  participant->number = notice.Int();
  if (participant->number < 1 || participant->number > protocol::highestNumber ||
      room.Find(participant->number))
    throw WireError("a participant can't have this number");
  ReadParticipant(notice, *participant);
  return room.participants.emplace_back(participant);
}

// OwnRequest is what Disconnect passes to End on this side, so the server may not name it. The
// upper bound relies on JoinedElsewhere being the last cause: one added behind it would be refused
// here.
DisconnectCause ReadCause(WireReader& notice) {
  const auto cause = static_cast<DisconnectCause>(notice.Byte());
  if (cause == DisconnectCause::OwnRequest || cause > DisconnectCause::JoinedElsewhere)
    throw WireError("this is no cause to be dropped for");
  return cause;
}

Participant* ReadKnown(WireReader& notice, const Room& room) {
  Participant* participant = room.Find(notice.Int());
  if (!participant) throw WireError("there is no such participant");
  return participant;
}

// After a long frame several samples of one object wait: only the newest counts.
void DropOldSamples(std::vector<std::string>& messages) {
  constexpr size_t head = 1 + sizeof(int32_t);  // the code and the view id
  const auto isSample = [](const std::string& message) {
    return message.size() >= head && static_cast<Notice>(message[0]) == Notice::Sample;
  };
  if (messages.size() < 2) return;
  Map<std::string, bool> seen;
  // The first sight of a code and view id stores true and returns false; each further one returns
  // true. `seen` is captured by reference, so copies of the predicate share it.
  const auto isOld = [&](const std::string& message) {
    return isSample(message) && std::exchange(seen[std::string_view(message).substr(0, head)], true);
  };
  // Going backwards meets the newest sample first and packs what is kept at the end of the vector,
  // in its old order; base() is the first one kept. With A1, event, A2, B1 only A1 is old, so
  // event, A2, B1 remain.
  messages.erase(messages.begin(), std::remove_if(messages.rbegin(), messages.rend(), isOld).base());
}

}  // namespace

// Not End: that would post a callback holding `this`, which is about to be gone.
RoomService::~RoomService() { HangUp(); }

// The request is complete in its buffer before the line sees it, so an error raised halfway
// through `write` sends nothing and gives false. Callers must make sure that there is a line, by
// the stage or by `room_`.
template <class Function>
bool RoomService::Ask(Request code, const Function& write) {
  try {
    WireWriter request(code);
    write(request);
    if (request.Bytes().size() > protocol::longestRequest) throw WireError("it is too long");
    line_->Send(request.Bytes(), code == Request::Sample);
    return true;
  } catch (const WireError& error) {
    Log::Error(std::string("A message can't be sent: ") + error.what());
    return false;
  }
}

// Two packs, because the types a callback takes and those the caller has may differ, as with a
// reference and a value. A single pack would have to be deduced alike from both.
template <class... Taken, class... Given>
void RoomService::Tell(void (RoomListener::*callback)(Taken...), const Given&... arguments) {
  if (RoomListener* target = listener) Log::Guard(nullptr, [&] { (target->*callback)(arguments...); });
}

// The connection

bool RoomService::Connect() {
  if (IsActive() || !dial) return false;
  // Before the call: the search takes its time, and the server doesn't wait long for a client to enter.
  if (!templates_) templates_ = Client::Current().Of<Resources>().TemplatesWith(typeid(NetworkView));
  // Set before any ticket is there, so that a second Connect is refused meanwhile. Receive and
  // Send do nothing as long as there is no line.
  stage_ = Stage::Calling;
  if (!hidesToken) {
    ticket_ = credentials.token;
    return Dial();
  }
  // The lambda keeps the count as it is now, and End raises it. If Connect runs at 3 and
  // Disconnect makes it 4, a late ticket still carries 3 and is ignored, even when a new
  // connection is waiting by then.
  const auto isWaiting = [this, connection = connection_] { return connection == connection_; };
  const auto onTicket = [this, isWaiting](const std::string& ticket) {
    if (!isWaiting()) return;
    ticket_ = ticket;
    if (!Dial()) End(DisconnectCause::ServerUnreachable);
  };
  const auto onError = [this, isWaiting](const BackendError& error) {
    if (isWaiting())
      End(error.isRefusal ? DisconnectCause::AuthenticationFailed : DisconnectCause::ServerUnreachable);
  };
  // The service is no Object itself, so a bare one serves as the owner of both handlers.
  auto* owner = New<Object>();
  Client::Current().Of<Backend>().GetRoomTicket(appId, credentials.username, credentials.token,
                                                {owner, onTicket}, {owner, onError});
  return true;
}

// Without a line the stage falls back to Offline and the caller learns of it by the result. After
// a ticket nobody waits for that result any more, so there the handler calls End and the listener
// is told.
bool RoomService::Dial() {
  line_ = dial();
  if (!line_) stage_ = Stage::Offline;
  return line_ && Ask(Request::ListRegions, [](WireWriter&) {});
}

// There is room for one handler: a second ping before the answer replaces the first.
bool RoomService::PingRegions(Event<const std::string&> done) {
  if (stage_ != Stage::ChoosingRegion) return false;
  pinged_ = std::move(done);
  return Ask(Request::Ping, [](WireWriter&) {});
}

// The stage moves on only when the request has gone out, so after one that can't be written the
// client may try again. `templates_` is filled at this stage, since Connect does that before it
// calls.
bool RoomService::ConnectToRegion(const std::string& region) {
  const auto write = [&](WireWriter& request) {
    request.Text(region).Text(appId).Text(appVersion).Text(credentials.username).Text(ticket_);
    request.Texts(*templates_);
  };
  if (stage_ != Stage::ChoosingRegion || !Ask(Request::Enter, write)) return false;
  stage_ = Stage::Entering;
  return true;
}

void RoomService::Disconnect() {
  if (IsActive()) End(DisconnectCause::OwnRequest);
}

// Whether there was a room is noted before it is reset, as the listener hears of that later. The
// list of templates stays for the next connection.
void RoomService::End(DisconnectCause cause) {
  const bool wasInRoom = room_.has_value();
  HangUp();
  DestroyObjects(std::nullopt);
  // From here on, loops and handlers that began under the old count see that their connection is
  // over.
  connection_++;
  stage_ = Stage::Offline;
  pinged_.Clear();
  online_ = inRooms_ = ownViews_ = roomViews_ = 0;
  room_.reset();
  // Posted, not called, so whoever called End finishes first and the listener finds everything
  // reset.
  Client::Current().Post([this, cause, wasInRoom] {
    if (wasInRoom) Tell(&RoomListener::OnLeftRoom);
    if (cause == DisconnectCause::AuthenticationFailed) Tell(&RoomListener::OnCustomAuthenticationFailed);
    Tell(&RoomListener::OnDisconnected, cause);
  });
}

// As a message like any other, so that the last events arrive before it.
void RoomService::HangUp() {
  if (!line_) return;
  line_->Send(WireWriter(Request::Leave).Bytes(), false);
  line_->Flush();
  line_.reset();
}

bool RoomService::Introduce(const std::string& nickname, const Dictionary& properties) {
  return IsConnected() &&
         Ask(Request::Introduce, [&](WireWriter& request) { request.Text(nickname).Properties(properties); });
}

// The lobby and the room

bool RoomService::JoinLobby() {
  if (stage_ != Stage::Connected) return false;
  stage_ = Stage::JoiningLobby;
  return Ask(Request::JoinLobby, [](WireWriter&) {});
}

bool RoomService::CreateRoom(const RoomDescription& room, const std::vector<std::string>& lobbyKeys) {
  const auto write = [&](WireWriter& request) {
    request.Text(room.name).Byte(room.places).Flag(room.isOpen).Flag(room.isVisible);
    // Missing properties travel as a count of 0, because the lobby keys behind them are read from
    // the same position either way.
    room.properties ? request.Properties(*room.properties) : request.Count(0);
    request.Texts(lobbyKeys);
  };
  if ((stage_ != Stage::Connected && stage_ != Stage::InLobby) || !Ask(Request::CreateRoom, write))
    return false;
  // A failure leads back to the stage remembered here: Connected for a room created without a
  // lobby, InLobby otherwise. EnterRoom also uses it to decide whether a lobby was left.
  beforeJoining_ = std::exchange(stage_, Stage::JoiningRoom);
  return true;
}

bool RoomService::JoinRoom(const std::string& name) {
  if (stage_ != Stage::InLobby || !Ask(Request::JoinRoom, [&](WireWriter& request) { request.Text(name); }))
    return false;
  beforeJoining_ = std::exchange(stage_, Stage::JoiningRoom);
  return true;
}

bool RoomService::SetRoomOpen(bool open) {
  return room_ && Ask(Request::SetOpen, [&](WireWriter& request) { request.Flag(open); });
}

bool RoomService::SetRoomVisible(bool visible) {
  return room_ && Ask(Request::SetVisible, [&](WireWriter& request) { request.Flag(visible); });
}

bool RoomService::SetRoomProperties(const Dictionary& properties) {
  return room_ &&
         Ask(Request::SetRoomProperties, [&](WireWriter& request) { request.Properties(properties); });
}

bool RoomService::RaiseEvent(uint8_t code, const Params& content, bool toSenderToo) {
  return room_ && Ask(Request::RaiseEvent,
                      [&](WireWriter& request) { request.Flag(toSenderToo).Byte(code).Values(content); });
}

// What the server tells

void RoomService::Receive() {
  if (!line_) return;
  std::vector<std::string> messages;
  // A line that has ended may still deliver its last messages. They are handled first, so a
  // Dropped notice among them ends the connection with its own cause, and the check at the end
  // adds no ConnectionLost.
  const bool goesOn = line_->Receive(messages);
  if (goesOn && messages.empty()) return;
  DropOldSamples(messages);
  const uint32_t connection = connection_;
  try {
    for (size_t i = 0; i < messages.size() && connection == connection_; i++) Handle(messages[i]);
  } catch (const WireError& error) {
    Log::Error(std::string("The room server can't be understood: ") + error.what());
    if (connection == connection_) End(DisconnectCause::InvalidMessage);
  }
  if (!goesOn && connection == connection_)
    End(stage_ == Stage::Calling ? DisconnectCause::ServerUnreachable : DisconnectCause::ConnectionLost);
}

void RoomService::Handle(std::string_view message) {
  const uint32_t connection = connection_;
  WireReader notice(message);
  switch (const auto code = static_cast<Notice>(notice.Byte())) {
    case Notice::Regions: {
      Advance(Stage::Calling, Stage::ChoosingRegion);
      const std::vector<std::string> regions = notice.Texts();
      if (regions.empty()) throw WireError("there is no region");
      return Tell(&RoomListener::OnRegionListReceived, regions);
    }
    case Notice::Pong:
      // Emptied before the call, so the handler can ping again without its new entry being wiped.
      return std::exchange(pinged_, {}).CallGuarded(std::string(notice.Text()));
    case Notice::Welcome:
      Advance(Stage::Entering, Stage::Connected);
      Tell(&RoomListener::OnConnected);
      if (connection == connection_) Tell(&RoomListener::OnConnectedToMaster);
      return;
    case Notice::Dropped:
      return End(ReadCause(notice));
    case Notice::Counts:
      online_ = notice.Int();
      inRooms_ = notice.Int();
      return;
    case Notice::JoinedLobby:
      Advance(Stage::JoiningLobby, Stage::InLobby);
      return Tell(&RoomListener::OnJoinedLobby);
    case Notice::RoomList: {
      // A list may still be on its way when the client has already asked for a room, so this is no
      // error.
      if (stage_ != Stage::InLobby) return;
      std::vector<RoomDescription> rooms(notice.Count());
      for (RoomDescription& room : rooms) room = ReadDescription(notice);
      return Tell(&RoomListener::OnRoomListUpdate, rooms);
    }
    case Notice::CreationFailed:
    case Notice::JoinFailed:
      Advance(Stage::JoiningRoom, beforeJoining_);
      return Tell(
          code == Notice::JoinFailed ? &RoomListener::OnJoinRoomFailed : &RoomListener::OnCreateRoomFailed,
          std::string(notice.Text()));
    case Notice::Joined:
      return EnterRoom(notice);
    // The remaining notices work on `room_` without asking, so its presence is settled here.
    default:
      if (!room_) throw WireError("this is no notice outside a room");
      return HandleInRoom(code, notice);
  }
}

void RoomService::Advance(Stage from, Stage to) {
  if (stage_ != from) throw WireError("this answer was not asked for");
  stage_ = to;
}

void RoomService::HandleInRoom(Notice code, WireReader& notice) {
  switch (code) {
    case Notice::Entered: {
      Participant* newcomer = AddParticipant(notice, *room_);
      return Tell(&RoomListener::OnPlayerEnteredRoom, newcomer);
    }
    case Notice::Introduced: {
      Participant* participant = ReadKnown(notice, *room_);
      // The participant is updated in place, so pointers to it that others hold stay good.
      ReadParticipant(notice, *participant);
      return Tell(&RoomListener::OnPlayerPropertiesUpdate, participant);
    }
    case Notice::Left:
      return RemoveParticipant(notice);
    case Notice::RoomChanged:
      // Only the base part is assigned; participants and master stay as they are.
      static_cast<RoomDescription&>(*room_) = ReadDescription(notice);
      return Tell(&RoomListener::OnRoomPropertiesUpdate);
    case Notice::Event: {
      Participant* sender = ReadKnown(notice, *room_);
      // Read on its own line, as the arguments of a call have no fixed order of evaluation.
      const uint8_t event = notice.Byte();
      return Tell(&RoomListener::OnEvent, event, notice.Values(), sender);
    }
    case Notice::Instantiated: {
      Participant* maker = room_->Find(notice.Int());  // that of an object of the room may have left
      // The id is read from a copy of the reader, so Make finds it again at the same position.
      CheckForeignView(WireReader(notice).Int(), maker);
      Make(maker, notice);
      return;
    }
    case Notice::Sample:
      return ReadSample(notice);
    default:
      throw WireError("this is no notice in a room");
  }
}

void RoomService::EnterRoom(WireReader& notice) {
  const bool isNew = notice.Flag();
  // Filled and checked as a local first: a notice that turns out wrong never becomes the current
  // room.
  Room room{ReadDescription(notice), {}, {}};
  const int32_t own = notice.Int();
  const int32_t master = notice.Int();
  for (size_t left = notice.Count(); left > 0; left--) {
    Participant* participant = AddParticipant(notice, room);
    participant->isLocal = participant->number == own;
  }
  room.master = room.Find(master);
  if (!room.master) throw WireError("a room has no master");
  if (!room.Find(own)) throw WireError("this client is not in its room");
  Advance(Stage::JoiningRoom, Stage::InRoom);
  room_ = std::move(room);
  ownNumber_ = own;

  // Room and stage are in place before the first callback, so the listener can already use the
  // room. Each callback may disconnect, which silences the rest.
  const uint32_t connection = connection_;
  if (beforeJoining_ == Stage::InLobby) Tell(&RoomListener::OnLeftLobby);
  if (isNew && connection == connection_) Tell(&RoomListener::OnCreatedRoom);
  if (connection == connection_) Tell(&RoomListener::OnJoinedRoom);
}

void RoomService::RemoveParticipant(WireReader& notice) {
  Participant* leaver = ReadKnown(notice, *room_);
  // The notice names the master after the departure, whether he changed or not. Both are looked up
  // before the list shrinks.
  Participant* master = ReadKnown(notice, *room_);
  if (leaver->isLocal || leaver == master) throw WireError("this participant can't have left");
  const bool isSwitched = room_->master != master;
  std::erase(room_->participants, leaver);
  room_->master = master;

  const uint32_t connection = connection_;
  if (isSwitched) Tell(&RoomListener::OnMasterClientSwitched, master);
  if (connection == connection_) Tell(&RoomListener::OnPlayerLeftRoom, leaver);
  // Last, so the listener can still find the leaver's objects. Those of the room have owner 0 and
  // stay. If a callback has disconnected, there are none left and this does nothing.
  DestroyObjects(leaver->number);
}

// Networked objects

SceneObject* RoomService::Instantiate(const std::string& path, const Vector3& position,
                                      const Quaternion& rotation, const Params& data, bool forRoom) {
  int32_t& serial = forRoom ? roomViews_ : ownViews_;
  if (!room_ || (forRoom && !IsMaster()) || serial + 1 >= protocol::viewsPerOwner || !FindTemplate(path))
    return nullptr;
  // Were there 1000 views per owner, participant 3 with 4 objects would get 3 * 1000 + 4 + 1 =
  // 3005, and dividing by 1000 gives the owner back. The check above stops at serial 999, since
  // 4000 would belong to participant 4.
  const int32_t viewId = (forRoom ? 0 : ownNumber_ * protocol::viewsPerOwner) + serial + 1;
  WireWriter making;
  const auto write = [&](WireWriter& request) {
    // Written inside the function, so that data which can't travel raises its error where Ask
    // catches it.
    request.Raw(making.Int(viewId).Text(path).Vector(position).Rotation(rotation).Values(data).Bytes());
  };
  // First: the others must have the object before what its creation raises.
  if (!Ask(Request::Instantiate, write)) return nullptr;
  // Counted only now, so a failed request uses up no id.
  serial++;
  // From the same bytes as everywhere else, so that all copies have the same data.
  WireReader reader(making.Bytes());
  return Make(room_->Find(ownNumber_), reader);
}

bool RoomService::Owns(int32_t viewId) const {
  const int32_t owner = viewId / protocol::viewsPerOwner;
  // The sign is checked apart, because division rounds towards zero: a small negative id would
  // pass for one of the room.
  return room_ && viewId > 0 && (owner == 0 ? IsMaster() : owner == ownNumber_);
}

NetworkView* RoomService::FindView(int32_t viewId) const {
  const Link<NetworkView>* view = views_.find(viewId);
  return view ? view->Get() : nullptr;
}

SceneObject* RoomService::FindTemplate(const std::string& path) const {
  // The search needs `templates_` to be sorted.
  if (!std::ranges::binary_search(*templates_, path)) return nullptr;
  return As<SceneObject>(Client::Current().Of<Resources>().Find(path, typeid(SceneObject)));
}

// An object of the room may come from anybody else, even from a maker who has left; others must
// carry their maker's number. The client's own objects are made in Instantiate and are not
// announced back to it. An id is free again once its view is gone.
void RoomService::CheckForeignView(int32_t viewId, const Participant* maker) const {
  const int32_t owner = viewId / protocol::viewsPerOwner;
  const bool isItsOwn = owner == 0 || (maker && maker->number == owner);
  if (viewId <= 0 || !isItsOwn || (maker && maker->isLocal) || FindView(viewId))
    throw WireError("an object can't have this view id");
}

// Reads in the order in which Instantiate writes. Ids of the room are plain serials, so their
// highest is the counter: after 7 arrives, this client as master would go on with 8.
SceneObject* RoomService::Make(Participant* maker, WireReader& making) {
  const int32_t viewId = making.Int();
  const std::string path(making.Text());
  const Vector3 position = making.Vector();
  const Quaternion rotation = making.Rotation();
  Params data = making.Values();
  // This client may be the next master.
  if (viewId < protocol::viewsPerOwner) roomViews_ = std::max(roomViews_, viewId);

  SceneObject* original = FindTemplate(path);
  if (!original) throw WireError("an object is of no template with a view");
  SceneObject* copy = original->Copy();
  copy->name += "(Clone)";
  copy->transform->SetLocalPosition(position);
  copy->transform->SetLocalRotation(rotation.Normalized());
  auto* view = copy->Get<NetworkView>();
  view->viewId_ = viewId;
  view->data_ = std::move(data);
  view->streamed_ = copy->Get<Streamed>();
  // Id, data and entry are set before Enter, so that scripts which start there can already look up
  // their view.
  views_.set(viewId, view);
  copy->Enter();
  Tell(&RoomListener::OnInstantiated, view, maker);
  return copy;
}

void RoomService::ReadSample(WireReader& notice) {
  // Its object may have gone with a scene.
  NetworkView* view = FindView(notice.Int());
  Streamed* streamed = view ? view->streamed_.Get() : nullptr;
  if (!streamed) return;
  const Params sample = notice.Values();
  Callout::To(view, [&] { streamed->ReadStream(sample); });
}

void RoomService::Send() {
  if (!line_) return;
  const double now = Client::Current().clock.RealNowExact();
  // The small tolerance lets a frame count that falls a hair short of the due time.
  if (room_ && now >= nextSamples_ - 1e-6) {
    // Evenly, but after a stall there is nothing to catch up.
    const double period = 1.0 / sendRate;
    // At 10 samples a second and due at 5.0, a frame at 5.03 sets 5.1, not 5.13, so delays don't
    // add up. A frame at 5.5 is more than a period late and sets 5.6.
    nextSamples_ = now - nextSamples_ < period ? nextSamples_ + period : now + period;
    WriteSamples();
  }
  // Asked again, as a script that writes its sample may have disconnected.
  if (line_) line_->Flush();
}

void RoomService::WriteSamples() {
  for (auto [viewId, link] : views_) {
    NetworkView* view = Owns(viewId) ? link.Get() : nullptr;
    Streamed* streamed = view && view->IsOn() ? view->streamed_.Get() : nullptr;
    if (!streamed) continue;
    Params sample;
    Callout::To(view, [&] { streamed->WriteStream(sample); });
    // An empty sample costs no message. Without a room the connection has ended during the
    // callout, and Ask would have no line.
    if (sample.empty() || !room_) continue;
    Ask(Request::Sample, [&](WireWriter& request) { request.Int(view->viewId_).Values(sample); });
  }
}

void RoomService::DestroyObjects(std::optional<int32_t> owner) {
  Map<int32_t, Link<NetworkView>> remaining;
  for (auto [viewId, view] : views_) {
    // Views that went with a scene are forgotten here too, whoever owned them.
    if (!view) continue;
    if (owner && viewId / protocol::viewsPerOwner != *owner) {
      remaining.set(viewId, view);
    } else {
      Scenes::Destroy(view->object);
    }
  }
  views_ = std::move(remaining);
}

}  // namespace engine
