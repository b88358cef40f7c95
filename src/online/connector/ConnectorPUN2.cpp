/*
 * Brings the player into a room through engine::RoomService, whose callbacks drive the steps.
 * Connect opens the connection; after the regions are pinged, the client goes to one of them and
 * on to its lobby. There roomName splits the path: with a name, the leader makes the squad's room
 * and the others retry Join; without one, the room lists feed Search, which joins a free room or
 * makes a new one. The members join_, search_ and awaitsToken_ hold pending work, so Connect,
 * Disconnect and OnDisconnected call StopRoutines first. A lost connection ends in ShowWarning,
 * though a refused login may first get a new token.
 */
#include "online/connector/ConnectorPUN2.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/MapType.h"
#include "data/records/Data.h"
#include "economy/tutorials/RunningTutorial.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/outside/rooms/RoomService.h"
#include "engine/scene/Callout.h"
#include "media/colors/IColorScheme.h"
#include "online/connector/PUN2Extensions.h"
#include "online/connector/TeamSettings.h"
#include "online/login/requests/PlayFabLoginRequest.h"
#include "online/players/IPlayer.h"
#include "online/sync/SyncPUN2.h"
#include "ui/pages/Page.h"
#include "ui/windows/MessageBoxParams.h"
#include "world/flow/IGameManager.h"
#include "world/levels/IScenesManager.h"
#include "world/rules/GamePhase.h"

namespace Morvik {

using engine::DisconnectCause;
using engine::RoomDescription;

namespace {

// A player of this team doesn't search: FindRoom makes a room for him at once.
constexpr int64_t hunterTeam = 1;
// A player's first battles run in closed rooms, the next in an open one of his own.
constexpr double closedBattles = 2;

// Null without a game manager, and callers must check: OnJoinedLobby, for one, then acts as the
// leader.
IPlayer* LocalPlayer() {
  IGameManager* game = BehaviourBase::GameManager();
  return game ? game->MyPlayer() : nullptr;
}

std::string DrawBattleMap() {
  IScenesManager* scenes = BehaviourBase::ScenesManager();
  return scenes ? scenes->GetRandom(MapType::Battle, {}) : "";
}

}  // namespace

engine::RoomService& ConnectorPUN2::Rooms() { return engine::Client::Current().Of<engine::RoomService>(); }

// An id that is already set stays for now, but Connect writes AppId over it.
void ConnectorPUN2::WhenCreated() {
  // The login asks for a token for this id long before the first Connect.
  if (AppID().empty()) SetAppID(AppId);
  StaticBehaviour::WhenCreated();
}

void ConnectorPUN2::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void ConnectorPUN2::WhenDestroyed() {
  ExtensionsBase::RemoveSubscriber(StaticType::UI, this);
  // The listener is shared through the service. When another object has taken it, the connection
  // is no longer this one's to close.
  if (Rooms().listener.Reach() == this) Rooms().Disconnect();
  StaticBehaviour::WhenDestroyed();
}

// Doesn't leave the room by itself. NetEventsDispatcher subscribes here and answers the message by
// calling Disconnect.
void ConnectorPUN2::Reaction(Message message, const Params& parameters) {
  if (message == Message::Disconnect) Event(message, parameters);
}

std::string ConnectorPUN2::AppID() { return Rooms().appId; }

void ConnectorPUN2::SetAppID(const std::string& id) { Rooms().appId = id; }

bool ConnectorPUN2::IsMaster() { return Rooms().IsMaster(); }

int32_t ConnectorPUN2::OnlineCount() { return Rooms().PlayersOnline(); }

int32_t ConnectorPUN2::InGameCount() { return Rooms().PlayersInRooms(); }

bool ConnectorPUN2::IsConnected() { return Rooms().IsConnected(); }

const engine::Room* ConnectorPUN2::CurrentRoom() { return Rooms().CurrentRoom(); }

int32_t ConnectorPUN2::RealPlayersCount() {
  return CurrentRoom() ? static_cast<int32_t>(CurrentRoom()->participants.size()) : 0;
}

// With the default of 4 places in both teams this gives 8. Throws when "0" or "1" has no settings.
int32_t ConnectorPUN2::MaxPlayersCount() { return PlacesOf("0") + PlacesOf("1"); }

// Filled from teamsSettings on first use. Later changes to that list don't show here once the map
// has an entry.
engine::Map<std::string, Ref<TeamSettings>>& ConnectorPUN2::Teams() {
  if (teams_.empty()) {
    for (TeamSettings* team : teamsSettings) teams_.set(team->id, team);
  }
  return teams_;
}

int32_t ConnectorPUN2::PlacesOf(const std::string& team) {
  const Ref<TeamSettings>* settings = Teams().find(team);
  if (!settings) throw std::out_of_range("The connector has no team \"" + team + "\"");
  return (*settings)->count;
}

// A player without a record counts as one with 0 battles, so he is treated as a beginner.
double ConnectorPUN2::BattlesCount() {
  Data* record = battles.Data();
  return record ? record->AmountValue() : 0;
}

void ConnectorPUN2::CheckOnStart() { throw engine::NotImplemented("ConnectorPUN2::CheckOnStart"); }

engine::SceneObject* ConnectorPUN2::SpawnWithTeam(bool, const std::string&) {
  throw engine::NotImplemented("ConnectorPUN2::SpawnWithTeam");
}

// The connection

void ConnectorPUN2::Connect(const std::string& name) {
  StopRoutines();
  // Allows one renewal of the token for this attempt. OnTokenRenewed sets the flag again after its
  // own call of Connect.
  isTokenNew_ = false;
  roomName = name;
  Rooms().appId = AppId;
  Rooms().appVersion = version;
  if (!Rooms().Connect()) return ShowDisconnectWarning("SOCKET");
  // Reached only when the connection has begun; after a failed start the listener stays as it was.
  Rooms().listener = this;
}

void ConnectorPUN2::Disconnect() {
  StopRoutines();
  Rooms().Disconnect();
}

// Else they would take the player into a room during his next search.
void ConnectorPUN2::StopRoutines() {
  // The member is already empty when Stop runs on the handle taken from it.
  std::exchange(join_, {}).Stop();
  std::exchange(search_, {}).Stop();
  // An answer about the token that comes after this is dropped by OnTokenRenewed.
  awaitsToken_ = false;
}

void ConnectorPUN2::OnRegionListReceived(const std::vector<std::string>&) {
  if (!Rooms().PingRegions({this, &ConnectorPUN2::OnPingCompleted})) ShowDisconnectWarning("PingRegions");
}

void ConnectorPUN2::OnPingCompleted(const std::string& region) { Rooms().ConnectToRegion(region); }

// The count of searches starts again here, so a new connection gets its full number of tries.
// Clearing badRooms_ lets a faulty room be logged once more per connection.
void ConnectorPUN2::OnConnected() {
  if (IPlayer* me = LocalPlayer()) Rooms().Introduce(me->Name(), Dictionary{{"data", me->Serialize()}});
  numberConnect_ = 0;
  badRooms_.clear();
}

void ConnectorPUN2::OnConnectedToMaster() { Rooms().JoinLobby(); }

void ConnectorPUN2::OnCustomAuthenticationFailed() {
  DebugTools::Log(this, DebugSubject::DEV1, "OnCustomAuthenticationFailed");
}

void ConnectorPUN2::OnDisconnected(DisconnectCause cause) {
  // Must come before awaitsToken_ is set below, because it clears that flag.
  StopRoutines();
  // The token of the login may have run out since.
  awaitsToken_ = cause == DisconnectCause::AuthenticationFailed && !isTokenNew_ &&
                 !PlayFabRequestBase::MyPlayFabId().empty();
  if (awaitsToken_) {
    PlayFabLoginRequest::RenewPhotonToken({this, &ConnectorPUN2::OnTokenRenewed});
  } else if (cause != DisconnectCause::OwnRequest) {
    ShowDisconnectWarning(engine::ToText(cause));
  }
  // The player is marked as gone in every case, even while a new token is awaited.
  if (IPlayer* me = LocalPlayer()) {
    me->SetConnected(false);
    me->SetReady(false);
  }
}

void ConnectorPUN2::OnTokenRenewed(bool isRenewed) {
  if (!std::exchange(awaitsToken_, false)) return;  // the player has left meanwhile
  if (!isRenewed) return ShowDisconnectWarning(engine::ToText(DisconnectCause::AuthenticationFailed));
  // The argument is the member itself, so Connect assigns roomName to itself and the squad's name
  // is kept.
  Connect(roomName);
  // Has to follow Connect, which clears the flag. Otherwise a second refusal would ask for yet
  // another token instead of showing the warning.
  isTokenNew_ = true;
}

// The room of a squad

void ConnectorPUN2::OnJoinedLobby() {
  if (roomName.empty()) return;  // the first list starts the search
  IPlayer* me = LocalPlayer();
  // The leader's new room gets roomName through NameOfNewRoom, and that is the name his mates ask
  // for. For the squad "A7", the player with the id "A7" makes the room, while a mate with the id
  // "B2" who isn't the master goes on trying to join "A7".
  !me || me->Master() || me->Id() == roomName ? CreateRoom({}) : StartJoin();
}

void ConnectorPUN2::OnLeftLobby() { DebugTools::Log(this, DebugSubject::DEV1, "OnLeftLobby"); }

void ConnectorPUN2::StartJoin() {
  join_.Stop();
  Start(Join(roomName), &join_);
}

// Takes the name by value: the coroutine keeps its own copy across the waits, whatever happens to
// roomName. It waits a second before each try, the first included, and repeats while JoinRoom
// returns false. A refusal that comes later goes to OnJoinRoomFailed, which starts it anew.
Routine ConnectorPUN2::Join(std::string name) {
  do {
    DebugTools::Warning(this, DebugSubject::DEV1, "Try: {0}", name);
    co_await Seconds(1);
  } while (!Rooms().JoinRoom(name));
  DebugTools::Warning(this, DebugSubject::DEV1, "Joined: {0}", name);
  join_ = {};
}

void ConnectorPUN2::OnJoinRoomFailed(const std::string& message) {
  DebugTools::Error(this, DebugSubject::DEV1, "OnJoinRoomFailed: {0}", message);
  // In the open search one refusal is enough, and the player gets a room of his own. A squad's
  // member tries again without a limit, until StopRoutines ends it.
  roomName.empty() ? CreateRoom({}) : StartJoin();
}

// The search

void ConnectorPUN2::OnRoomListUpdate(const std::vector<RoomDescription>& rooms) {
  if (CurrentRoom()) return;
  // Stored before the search is started, since FindRoom reads this member and not the argument.
  roomList = rooms;
  TryToJoinRoom();
  // A search that is waiting reads this after its pause and then looks through the new list.
  roomListUpdated_ = true;
}

void ConnectorPUN2::TryToJoinRoom() {
  if (!search_.IsRunning()) Start(Search(), &search_);
}

// Looks for a room, waits 5 seconds and looks again if a new list has come. The count is a member,
// so it goes on when a later list starts a new routine. With connectCount 5, the searches run with
// counts 0 to 5; after the sixth and its wait, the player gets his own room.
Routine ConnectorPUN2::Search() {
  do {
    // Cleared before the look, so that a list which arrives during the wait is noticed.
    roomListUpdated_ = false;
    std::vector<std::string> candidates;
    if (!roomName.empty() || FindRoom(candidates)) co_return;
    DebugTools::Log(this, DebugSubject::DEV1, "Can't connect: {0}/{1}", numberConnect_, connectCount);
    co_await Seconds(5);
    if (numberConnect_ >= connectCount) co_return CreateRoom(candidates);
    numberConnect_++;
  } while (roomListUpdated_);  // else the next list starts it again
}

// True when it has asked to join a room or to make one. Else `candidates` has the map that was drawn, if any.
bool ConnectorPUN2::FindRoom(std::vector<std::string>& candidates) {
  if (debug)
    DebugTools::Log(this, DebugSubject::DEV1, "TryToJoinRoom: {0}", static_cast<int32_t>(roomList.size()));
  // With 0 to 2 battles nobody is joined, and from 3 on the search is open. CreateRoom closes the
  // rooms of the first two battles, counts 0 and 1, and opens that of the third.
  if (roomList.empty() || Team() == hunterTeam || BattlesCount() <= closedBattles || IsTutorialRunning()) {
    CreateRoom({});
    return true;
  }
  engine::Map<std::string, std::vector<std::string>> roomsByMap;
  for (const RoomDescription& room : roomList) {
    if (IsFree(room))
      roomsByMap[PUN2Extensions::GetValue<std::string>(room.properties, "mapId")].push_back(room.name);
  }
  // Search then waits with no candidate, and a room made after it draws its own map.
  if (roomsByMap.empty()) return false;

  // From all maps, not from those with rooms: so none of them is played alone just because it was first.
  const std::vector<std::string>* rooms = roomsByMap.find(candidates.emplace_back(DrawBattleMap()));
  // If rooms exist on maps A and B but C was drawn, nothing is joined and C stays in `candidates`.
  // When the tries are used up, CreateRoom makes the room on C.
  if (rooms) Rooms().JoinRoom(ExtensionMethods::RandomElement(*rooms));
  return rooms != nullptr;
}

// For team 0 it compares "team0" with the places of "0": with 4 places a count of 3 passes and 4
// doesn't. A missing counter reads as 0 and passes, but a missing "mapId" rules the room out.
bool ConnectorPUN2::IsFree(const RoomDescription& room) {
  const std::string team = std::to_string(Team());
  const std::string counter = "team" + team;
  if (PUN2Extensions::HasOtherType<int32_t>(room.properties, counter) ||
      PUN2Extensions::HasOtherType<std::string>(room.properties, "mapId")) {
    // The insertion succeeds only for a new name, so repeated lists don't repeat the warning.
    if (badRooms_.insert(room.name).second)
      DebugTools::Warning(this, DebugSubject::DEV1, "Room \"{0}\" is skipped: a property has the wrong type",
                          room.name);
    return false;
  }
  return room.isOpen && room.isVisible && room.properties->Contains("mapId") &&
         PUN2Extensions::GetValue<int32_t>(room.properties, counter) < PlacesOf(team);
}

// The room

void ConnectorPUN2::CreateRoom(const std::vector<std::string>& randoms) {
  mapId = randoms.empty() ? DrawBattleMap() : ExtensionMethods::RandomElement(randoms);
  auto* properties = New<Dictionary>();
  // IsFree reads the counters and "mapId" by these same names and expects an int32_t and a string,
  // so names and types must change in both places.
  properties->Set("team0", 0);
  properties->Set("team1", 0);
  properties->Set("level", Level());
  properties->Set("mapId", mapId);
  // Beginners play with bots alone, but a leader who is one still waits for his squad.
  const bool isForSquad = !roomName.empty();
  // A squad's room is open but hidden, as mates join it by name. Others are visible: closed at 1
  // battle, open at 2 unless a tutorial runs. The places are capped before the cast, or a sum of
  // 260 would wrap round to 4.
  Rooms().CreateRoom({.name = NameOfNewRoom(),
                      .places = static_cast<uint8_t>(std::min(MaxPlayersCount(), UINT8_MAX)),
                      .isOpen = isForSquad || (BattlesCount() >= closedBattles && !IsTutorialRunning()),
                      .isVisible = !isForSquad,
                      .properties = properties},
                     {"team0", "team1", "level", "mapId"});
}

void ConnectorPUN2::OnCreatedRoom() {
  if (debug) DebugTools::Log(this, DebugSubject::DEV1, "OnCreatedRoom: {0}", CurrentRoom()->name);
}

void ConnectorPUN2::OnCreateRoomFailed(const std::string& message) {
  ShowWarning("message.creation.failed.title", "message.creation.failed.text", message, false);
}

void ConnectorPUN2::OnJoinedRoom() {
  if (debug) DebugTools::Log(this, DebugSubject::DEV1, "OnJoinedRoom: {0}", RealPlayersCount());
  if (IPlayer* me = LocalPlayer()) me->SetConnected(true);
}

void ConnectorPUN2::OnLeftRoom() { DebugTools::Log(this, DebugSubject::DEV1, "OnLeftRoom"); }

void ConnectorPUN2::OnRoomPropertiesUpdate() {
  DebugTools::Log(this, DebugSubject::DEV1, "OnRoomPropertiesUpdate");
}

void ConnectorPUN2::OnPlayerPropertiesUpdate(engine::Participant* player) {
  DebugTools::Log(this, DebugSubject::DEV1, "OnPlayerPropertiesUpdate: {0}", player);
}

void ConnectorPUN2::OnMasterClientSwitched(engine::Participant*) {
  // Clients that haven't become the master have nothing to take over.
  if (!IsMaster()) return;
  // One that is switched off just now must be run by somebody when it comes back.
  const std::vector<SyncPUN2*> syncs = engine::Client::Current().scenes.All<SyncPUN2>(true);
  DebugTools::Log(this, DebugSubject::DEV1, "Syncs: {0}", static_cast<int32_t>(syncs.size()));
  for (SyncPUN2* sync : syncs) engine::Callout::To(sync, [&] { sync->CheckIsMe(); });
}

// Warnings

void ConnectorPUN2::ShowDisconnectWarning(const std::string& detail) {
  ShowWarning("message.disconnect.title", "message.disconnect.text", detail, true);
}

void ConnectorPUN2::ShowWarning(const std::string& title, const std::string& text, const std::string& detail,
                                bool isDisconnect) {
  DebugTools::Warning(this, DebugSubject::DEV1, "{0}: {1}", title, detail);  // the player needn't know it
  auto* box = New<MessageBoxParams>(title, engine::Text::Format(ExtensionMethods::Translate(text), detail),
                                    "", std::vector<std::string>{"caption_exit"});
  // There is one because the box was made with a single caption.
  MessageButton* exit = box->buttons.front();
  if (IColorScheme* colors = ColorScheme()) exit->SetColorBG(colors->Negative());
  exit->SetLabelTextColor(engine::Color::White());
  // The flag is captured by value, since the click comes after this method has returned.
  exit->onClick.Add(this, [this, isDisconnect] {
    if (isDisconnect) DebugTools::Error(this, DebugSubject::DEV1, "!!!!");
    ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base});
    ExtensionsBase::Reaction(StaticType::UI, Message::GamePhase, {GamePhase::Result});
  });
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning, {box});
}

// Lists the settings only; the state of the connection and the search is left out.
void ConnectorPUN2::Describe(engine::Type& type) {
  type.Field("debug", &ConnectorPUN2::debug);
  type.Field("battles", &ConnectorPUN2::battles);
  type.Field("connectCount", &ConnectorPUN2::connectCount);
  type.Field("teamsSettings", &ConnectorPUN2::teamsSettings);
  type.Field("AppId", &ConnectorPUN2::AppId);
  type.Field("version", &ConnectorPUN2::version);
}
ENGINE_TYPE(ConnectorPUN2)

}  // namespace Morvik
