// The room of a hunt: who takes part, and the way from a full room to a loaded map.

#include "projects/skelvane/network/ConnectorSkelvanePUN2.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/outside/rooms/RoomService.h"
#include "online/connector/NetEvent.h"
#include "online/players/IPlayersGroup.h"
#include "projects/skelvane/bots/AIDispatcherSkelvane.h"
#include "projects/skelvane/data/profile/DataSceneSkelvane.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/windows/MessageBoxParams.h"
#include "world/flow/IGameManager.h"
#include "world/levels/IScenesManager.h"

namespace Morvik {

using engine::Participant;

void ConnectorSkelvanePUN2::Reaction(Message message, const Params& parameters) {
  ConnectorPUN2::Reaction(message, parameters);
  switch (message) {
    case Message::LevelLoaded:
      return OnLevelLoaded(parameters.Get<DataSceneSkelvane>());
    case Message::LoadLevelRequest:
      if (parameters.Get<MapType>() == MapType::Battle && IsMaster()) Rooms().SetRoomOpen(false);
      return;
    case Message::SetPage:
      if (parameters.Get<Page>() == Page::Result) Disconnect();
      return;
    case Message::ToHangar:
      moving_.Stop();
      return Disconnect();
    default:
      return;
  }
}

// The connection

void ConnectorSkelvanePUN2::Connect(const std::string& name) {
  loadLevelRequestSent_ = isMapRequested_ = false;
  Rooms().sendRate = 20;  // with fewer samples, the other players run in pulses
  ConnectorPUN2::Connect(name);
}

void ConnectorSkelvanePUN2::Disconnect() {
  ConnectorPUN2::Disconnect();
  loadLevelCoroutine_.Stop();
  players.clear();
  owners_.clear();
  me_ = nullptr;
  loadLevelRequestSent_ = isMapRequested_ = false;
  ResetLoading();
}

void ConnectorSkelvanePUN2::OnConnected() {
  ConnectorPUN2::OnConnected();
  IPlayer* me = GameManager()->MyPlayer();
  SetLevel(me->Level());
  SetTeam(me->Team());
  if (!debug) return;
  DebugTools::Log(this, DebugSubject::DEV1, "OnConnected: {0}", engine::Client::Current().clock.Now());
  DebugTools::Log(this, DebugSubject::DEV1, "OnConnected: {0}=>{1}", me->Name(), me->Serialize());
}

void ConnectorSkelvanePUN2::ShowWarning(const std::string& title, const std::string& text,
                                        const std::string& detail, bool isDisconnect) {
  Start(WarnAndGoBack(title, text, detail, isDisconnect), &moving_);
}

// On the way to a match, the player would wait for ever. One that is under way ends with its units, and the
// result says why: the warning's button would lead past its pay.
Routine ConnectorSkelvanePUN2::WarnAndGoBack(std::string title, std::string text, std::string detail,
                                             bool isDisconnect) {
  constexpr float untilObjectivesEnd = 3, afterWarning = 5.5f;
  if (!IsOnTheWay()) {
    co_await Seconds(untilObjectivesEnd);
    if (GameManager()->EndCoroutineStarted()) co_return;
    // Its first seconds have no objectives.
    if (ScenesManager()->InBattle()) co_return UI()->Reaction(Message::EndGame, {});
  }
  ConnectorPUN2::ShowWarning(title, text, detail, isDisconnect);
  co_await Seconds(afterWarning);
  if (!IsOnTheWay()) co_return;
  // It has closed by itself. At home, the reason waits for whoever was looking away.
  const Ref<MessageBoxParams> reason =
      New<MessageBoxParams>(title, engine::Text::Format(ExtensionMethods::Translate(text), detail), "",
                            std::vector<std::string>{"caption_ok"});
  reason->SetShowTime(0);
  reason->buttons[0]->SetLabelTextColor(engine::Color::White());
  EventsQueue()->AddToQueue(StaticType::UI, Message::ShowWarning, false, IEventsQueue::answer, {reason});
  UI()->Reaction(Message::ToHangar, {});
}

bool ConnectorSkelvanePUN2::IsOnTheWay() {
  const Page page = UI()->CurrentPage();
  return page == Page::Connection || page == Page::PreLoading || page == Page::Loading ||
         page == Page::StartBattle;
}

void ConnectorSkelvanePUN2::SetRoomProperty(const std::string& key, const Value& value) {
  Rooms().SetRoomProperties(Dictionary{{key, value}});
}

// The participants

IPlayer* ConnectorSkelvanePUN2::Me() { return me_; }

std::string ConnectorSkelvanePUN2::PlayerIdOf(Participant* participant) const {
  for (auto [id, number] : owners_) {
    if (number == participant->number) return id;
  }
  return {};
}

void ConnectorSkelvanePUN2::OnJoinedRoom() {
  ConnectorPUN2::OnJoinedRoom();
  mapId = GetRoomProperty<std::string>("mapId");  // as it was drawn: anybody in the room could change it
  for (Participant* participant : std::vector(CurrentRoom()->participants)) SendConnected(participant);
}

void ConnectorSkelvanePUN2::OnPlayerEnteredRoom(Participant* newPlayer) {
  SendConnected(newPlayer);
  if (IsMaster()) AnnounceBots();
}

void ConnectorSkelvanePUN2::SendConnected(Participant* newPlayer) {
  Dictionary* data = DataOf(newPlayer);
  if (!data) return;
  if (debug)
    DebugTools::Log(this, DebugSubject::DEV1, "OnPlayerEnteredRoom: {0}=>{1}", newPlayer->nickname, data);
  auto* player = New<PlayerSkelvane>(*data);
  if (!player->IsValid() || owners_.contains(player->Id())) {
    DebugTools::Warning(this, DebugSubject::DEV1, "The data of {0} is refused: {1}", newPlayer,
                        player->IsValid() ? "its id is taken" : "it names no known character");
    return;
  }
  if (!players.contains(player->Id()) && FreePlacesOf(player) <= 0) {
    DebugTools::Warning(this, DebugSubject::DEV1, "{0} finds no place in his team", newPlayer);
    if (newPlayer->isLocal) Start(FindAnotherRoom(), &moving_);
    return;
  }
  player->SetIsMine(newPlayer->isLocal);
  player->SetAI(false);
  owners_.set(player->Id(), newPlayer->number);
  ForgetBot(player->Id());
  SendConnectedReceive(player);
}

// In his team.
int64_t ConnectorSkelvanePUN2::FreePlacesOf(IPlayer* player) {
  int64_t free = player->GetSpaceCount(player->Team());
  for (auto [id, other] : players) free -= other->Team() == player->Team();
  return free;
}

// The last place of a team may have gone to him and to a bot of the master at once.
bool ConnectorSkelvanePUN2::IsSurplus(IPlayer* player) {
  const int32_t* own = owners_.find(player->Id());
  return own && FreePlacesOf(player) < 0 && std::ranges::none_of(players, [&](const auto& entry) {
           const int32_t* number = owners_.find(entry.first);
           return number && *number > *own && entry.second->Team() == player->Team();
         });
}

Routine ConnectorSkelvanePUN2::FindAnotherRoom() {
  co_await NextFrame();
  Disconnect();
  AIDispacther()->Players().clear();  // the bots of that room
  UI()->Reaction(Message::Connected, {});
  co_await NextFrame();
  Connect("");
}

// A player who comes back to the lobby takes his place again from the bot that stood in for him.
void ConnectorSkelvanePUN2::ForgetBot(const std::string& id) {
  std::erase_if(AIDispacther()->Players(), [&](IPlayer* bot) { return bot->Id() == id; });
}

void ConnectorSkelvanePUN2::SendConnected(IPlayer* player) {
  SendConnectedReceive(player);
  SendNetEventToOthers(NetEvent::PlayerConnected, {player->Serialize()});
}

// The room keeps no events, so a newcomer hasn't heard of the bots before him.
void ConnectorSkelvanePUN2::AnnounceBots() {
  for (auto [id, player] : players) {
    if (owners_.contains(id)) continue;
    Dictionary* data = player->Serialize();
    data->Set("ai", true);  // also for one who has left
    SendNetEventToOthers(NetEvent::PlayerConnected, {data});
  }
}

void ConnectorSkelvanePUN2::SendConnectedReceive(IPlayer* player) {
  players.set(player->Id(), player);
  UI()->Reaction(Message::NetMessageReceive, {NetEvent::PlayerConnected, player});
  if (player->IsMine()) me_ = player;
  if (!IsMaster() && player->AI() && !player->IsMine()) AIDispacther()->AddBot(player);
  if (debug)
    DebugTools::Log(this, DebugSubject::DEV1, "SendConnectedReceive: {0}/{1}", PlayersCount(),
                    MaxPlayersCount());
  UpdateRoom();
}

// The master tells the lobby which places are taken; a full room goes on to the map.
void ConnectorSkelvanePUN2::UpdateRoom() {
  if (IsMaster()) {
    // A squad's room is hidden until the whole squad is in it.
    if (GameManager()->MyPlayer()->Group()->Connected()) Rooms().SetRoomVisible(true);
    for (const int32_t team : {HuntTeams::survivors, HuntTeams::hunter}) {
      int32_t count = 0;
      for (auto [id, player] : players) count += player->Team() == team;
      SetRoomProperty("team" + std::to_string(team), count);
    }
    if (IsFull()) Rooms().SetRoomOpen(false);
  }
  if (IsFull() && !loadLevelCoroutine_.IsRunning()) Start(LoadLevel(), &loadLevelCoroutine_);
}

void ConnectorSkelvanePUN2::OnPlayerLeftRoom(Participant* otherPlayer) {
  const std::string id = PlayerIdOf(otherPlayer);
  const Ref<IPlayer>* player = players.find(id);
  const bool wasSurplus = player && IsSurplus(*player);
  // Somebody who was refused may have claimed the id of a player who is still here.
  if (!owners_.erase(id)) return;
  if (wasSurplus) {
    players.erase(id);
    return;
  }
  ConnectorPUN2::OnPlayerLeftRoom(otherPlayer);
  SpawnMissingBots();
}

// The old master may have left at any step, so the new one does whatever is still to be done.
void ConnectorSkelvanePUN2::OnMasterClientSwitched(Participant* newMaster) {
  ConnectorPUN2::OnMasterClientSwitched(newMaster);
  if (!IsMaster()) return;
  if (!isMapRequested_) {
    AnnounceBots();
    UpdateRoom();
  }
  if (!isMapLoaded_) return;
  ReportBotsLoaded();
  CountLoaded();
  SpawnMissingBots();
}

// The map

Routine ConnectorSkelvanePUN2::LoadLevel() {
  co_await Seconds(3);
  if (!IsMaster()) co_return;
  Rooms().SetRoomOpen(false);
  if (std::exchange(loadLevelRequestSent_, true)) co_return;
  if (!BattleMap(mapId)) mapId = ScenesManager()->GetRandom(MapType::Battle, {});
  SendNetEvent(NetEvent::LoadLevelRequest, {mapId});
}

void ConnectorSkelvanePUN2::OnLevelLoaded(DataSceneBase* scene) {
  if (!scene) return;
  if (scene->MapType() == MapType::Hangar) ResetLoading();
  if (!scene->IsBattle()) return;
  isMapLoaded_ = true;
  if (IsMaster()) ReportBotsLoaded();
  if (me_) SendNetEvent(NetEvent::PlayerLoaded, {me_->Id(), 1});
  Start(LimitLoading(), &loading_);
}

void ConnectorSkelvanePUN2::ReportBotsLoaded() {
  for (IPlayer* bot : AIDispacther()->Players()) {
    if (!bot->Loaded()) SendNetEvent(NetEvent::PlayerLoaded, {bot->Id(), 1});
  }
}

// By the players' flags, so that nobody counts twice however often he is reported.
void ConnectorSkelvanePUN2::CountLoaded() {
  int32_t loaded = 0;
  for (auto [id, player] : players) loaded += player->Loaded();
  SetLoaded(loaded);
  if (IsMaster() && !Ready() && loaded >= PlayersCount())
    SendNetEvent(NetEvent::PlayersLoaded, {PlayersCount()});
}

// Nobody waits for ever for a client that hangs or says nothing. If it is the master's, no match begins.
Routine ConnectorSkelvanePUN2::LimitLoading() {
  constexpr float longestWait = 45;
  co_await Seconds(longestWait);
  for (float left = longestWait; left > 0 && !Ready(); left--) {
    if (IsMaster()) LeaveAbsentBehind();
    co_await Seconds(1);
  }
  if (!Ready()) ShowWarning("message.start.failed.title", "message.start.failed.text", "", true);
}

void ConnectorSkelvanePUN2::LeaveAbsentBehind() {
  for (auto [id, player] : players) {
    if (!player->Loaded()) SendNetEvent(NetEvent::PlayerLoaded, {id, 1});
  }
}

// For the others it is as if he had left. His own client really does.
void ConnectorSkelvanePUN2::OnLeftBehind(const std::string& id) {
  if (!me_ || me_->Id() != id) return OnPlayerLeftRoom(CurrentRoom()->Find(*owners_.find(id)));
  Disconnect();
  ShowWarning("message.start.failed.title", "message.start.failed.text", "", true);
}

// For those who left before they had a unit, and for bots that the old master didn't get to.
void ConnectorSkelvanePUN2::SpawnMissingBots() {
  if (IsMaster() && isMapLoaded_) As<AIDispatcherSkelvane>(AIDispacther())->SpawnBots();
}

void ConnectorSkelvanePUN2::ResetLoading() {
  SetReady(false);
  SetLoaded(0);
  loading_.Stop();
  isMapLoaded_ = isMapSetUp_ = false;
  effectOwners_.clear();
}

ENGINE_TYPE(ConnectorSkelvanePUN2)

}  // namespace Morvik
