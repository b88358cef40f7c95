/*
 * Runs a match through its phases, from waiting for players to the start, the game, the result and
 * the exit. One client leads: it sends each phase and each second to the room, while the others
 * follow through OnPhase and OnTimer. They keep a countdown of their own that waits without
 * counting, so that a follower who becomes the master can go on. The state behind this is leads_,
 * phase_ and timeLeft_. Start has to run before events of the room can arrive, and OnDestroy ends
 * both the subscription and the countdown.
 */
#include "world/rules/GameRulesBase.h"

#include "core/messages/Message.h"
#include "core/routines/ICoroutines.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "online/connector/IConnector.h"
#include "online/connector/NetEvent.h"
#include "online/sync/INetPlayer.h"
#include "online/sync/ISync.h"
#include "online/sync/TeamNet.h"
#include "world/flow/ResultContext.h"
#include "world/rules/INetEventsDispatcher.h"

namespace Morvik {

using engine::Log;

void GameRulesBase::Start() { ExtensionsBase::AddSubscriber(StaticType::NetEventsDispatcher, this); }

void GameRulesBase::OnDestroy() {
  ExtensionsBase::RemoveSubscriber(StaticType::NetEventsDispatcher, this);
  countdown_.Stop();  // or it would end the next match
}

TeamNet* GameRulesBase::GetTeam(int32_t id) {
  // A reference to the slot in the map, so the assignment below also stores the new team. A second
  // call with the same id returns the same team.
  Ref<TeamNet>& team = teams_[id];
  if (!team) team = New<TeamNet>(id);
  return team;
}

// Events of the room

void GameRulesBase::Reaction(Message message, const Params& parameters) {
  if (message != Message::NetMessageReceive) return;
  // Its meaning depends on the event: the new phase, the view id of who left, or the seconds that
  // remain.
  const int32_t number = parameters.Get<int32_t>();
  switch (parameters.Get<NetEvent>()) {
    case NetEvent::GamePhase:
      return OnPhase(static_cast<GamePhase>(number));
    case NetEvent::PlayerDead:
      return OnPlayerDeath(PlayerOf(parameters, 0), PlayerOf(parameters, 1));
    case NetEvent::PlayerInstatiated:
      return OnPlayerLoaded(parameters.Get<INetPlayer>());
    case NetEvent::PlayerExit:
      return OnPlayerExit(number);
    case NetEvent::Timer:
      // Two integers in the order in which Timer sends them, first the seconds and then the phase.
      return OnTimer(number, static_cast<GamePhase>(parameters.Get<int32_t>(1)));
    default:
      return;
  }
}

// Events name players either by view id or by the object itself. For {12, 7} and n = 1 there are
// two integers, so 7 is looked up in players_; with two player objects there are no integers and
// the second object is taken. An unknown id gives null.
INetPlayer* GameRulesBase::PlayerOf(const Params& parameters, int32_t n) {
  if (parameters.Count<int32_t>() <= n) return parameters.Get<INetPlayer>(n);
  const Ref<INetPlayer>* player = players_.find(parameters.Get<int32_t>(n));
  return player ? player->Get() : nullptr;
}

void GameRulesBase::RaiseEventAll(NetEvent netEvent, const Params& values) {
  auto* room = OptionalServices::NetEventsDispatcher();
  if (room) room->RaiseEventAll(netEvent, values);
}

// Phases

void GameRulesBase::OnPhase(GamePhase phase) {
  phase_ = phase;
  ExtensionsBase::Reaction(StaticType::UI, Message::Annoncement, {"label_" + engine::ToText(phase)});
  if (phase == GamePhase::Game) ExtensionsBase::Reaction(StaticType::UI, Message::Result, {false});
  if (phase == GamePhase::Result) {
    ExtensionsBase::Reaction(StaticType::UI, Message::Result, {ResultContext::CalculatedResult, true});
    leads_ = true;  // each client leaves by its own clock
    return CountDown(waitTime, &GameRulesBase::OnStartExit);
  }
  // The leader starts these countdowns itself in OnStartWaiting and OnStartGame, and must not
  // start them again for its own event.
  if (leads_) return;
  if (phase == GamePhase::WaitingForStart) CountDown(waitTime, &GameRulesBase::OnStartGame);
  if (phase == GamePhase::Game) CountDown(gameTime, &GameRulesBase::OnEndGame);
}

void GameRulesBase::OnTimer(int32_t seconds, GamePhase phase) {
  // Whoever comes during a countdown hears of the phase only here, and may have to lead it later.
  const bool isCountdown = phase == GamePhase::WaitingForStart || phase == GamePhase::Game;
  // The comparison with phase_ keeps this to the first tick of a phase; otherwise the countdown
  // would start anew each second.
  if (!leads_ && isCountdown && phase != phase_) OnPhase(phase);
  // A follower takes over the leader's clock, so if it has to lead at 42 seconds it goes on from
  // 42. The leader keeps its own count, which a late tick must not set back.
  if (!leads_) timeLeft_ = seconds;
  ExtensionsBase::Reaction(StaticType::UI, Message::Timer, {seconds, phase_});
}

void GameRulesBase::Enter(GamePhase phase) {
  // Set before the event goes out, so that OnPhase already finds a leader if the event comes back
  // to this client.
  leads_ = true;
  phase_ = phase;
  RaiseEventAll(NetEvent::GamePhase, {static_cast<int32_t>(phase)});
}

void GameRulesBase::OnStartWaiting() {
  Log::Error("OnStartWaiting");
  Enter(GamePhase::WaitingForStart);
  CountDown(waitTime, &GameRulesBase::OnStartGame);
}

void GameRulesBase::OnStartGame() {
  Log::Error("OnStartGame");
  Enter(GamePhase::Game);
  CountDown(gameTime, &GameRulesBase::OnEndGame);
}

void GameRulesBase::OnEndGame() {
  Log::Error("OnEndGame");
  // Starts no countdown here: OnPhase does it when the Result event arrives.
  Enter(GamePhase::Result);
}

void GameRulesBase::OnStartExit() {
  Log::Error("OnStartExit");
  ExtensionsBase::Reaction(StaticType::Connector, Message::Disconnect);
}

// The handle goes into countdown_, through which OnDestroy can stop the routine.
void GameRulesBase::CountDown(int32_t seconds, Step next) {
  BehaviourBase::Coroutines()->StartStaticCoroutine(this, Timer(seconds, next), &countdown_);
}

// Whoever doesn't lead listens to the master, and goes on for him if he leaves.
Routine GameRulesBase::Timer(int32_t time, Step callback) {
  timeLeft_ = time;
  // A leader leaves the loop when its time is up, a follower stays however little is left. A
  // leader given 3 seconds sends 2, 1 and 0, one a second, and then calls the next step; given 0,
  // it calls it at once.
  while (!leads_ || timeLeft_ >= 1) {
    co_await engine::Seconds(1);
    auto* connector = OptionalServices::Connector();
    // Leading is gained here but not given back, so whoever takes over also carries out the next
    // step.
    leads_ = leads_ || (connector && connector->IsMaster());
    // The time is tested again for a follower who takes over at 0: it must not send -1, and the
    // loop ends right after.
    if (leads_ && timeLeft_ >= 1) RaiseEventAll(NetEvent::Timer, {--timeLeft_, static_cast<int32_t>(phase_)});
  }
  (this->*callback)();
}

// Players

void GameRulesBase::TellFeed(const std::string& first, const std::string& second, const char* action,
                             int32_t team) {
  ExtensionsBase::Reaction(StaticType::UI, Message::BattleMessageRequest,
                           {first, second, action, "/Textures/BattleIcons/AssaultRifle01_Icon", team});
}

void GameRulesBase::OnPlayerLoaded(INetPlayer* player) {
  if (!player) return;
  // PlayerOf and OnPlayerExit search by this same key, the view id where there is a sync object
  // and the player id otherwise. A player loaded twice under one key counts once.
  players_.set(player->Sync() ? player->Sync()->ViewID() : player->PlayerID(), player);
  Log::Warning(
      engine::Text::Format("OnPlayerLoaded: {0}; {1}/{2}", player->NickName(), players_.size(), minPlayers));
  TellFeed(player->NickName(), "", "label_connected", player->TeamID());

  auto* connector = OptionalServices::Connector();
  const bool areEnough = static_cast<int32_t>(players_.size()) >= minPlayers;
  // Only the master starts the match, and only out of WaitingForPlayers. With minPlayers at 2, the
  // second player triggers it; the third finds the phase already changed and doesn't restart the
  // countdown.
  if (connector && connector->IsMaster() && areEnough && phase_ == GamePhase::WaitingForPlayers)
    OnStartWaiting();
}

void GameRulesBase::OnPlayerExit(int32_t viewID) {
  const Ref<INetPlayer>* listed = players_.find(viewID);
  if (!listed) return;
  const Ref<INetPlayer> player = *listed;  // his unit may be gone already
  if (player) TellFeed(player->NickName(), "", "label_disconnected", player->TeamID());
  // Removes the entry that `listed` points to, so from here on only the copy in `player` may be
  // used.
  players_.erase(viewID);
  // Goes through all the teams, so it doesn't depend on the team id the player reports.
  for (auto [id, team] : teams_) std::erase(team->Players(), player);
}

void GameRulesBase::OnPlayerDeath(INetPlayer* player, INetPlayer* performer) {
  if (!player) return Log::Error("Player is null!");
  if (!performer) return Log::Error("Performer is null!");
  // The performer comes first and the victim second, and the entry carries the performer's team.
  TellFeed(performer->NickName(), player->NickName(), "label_kill", performer->TeamID());
}

void GameRulesBase::Describe(engine::Type& type) {
  // Used twice in a match, before its start and again between the result and the exit.
  type.Field("waitTime", &GameRulesBase::waitTime);
  type.Field("gameTime", &GameRulesBase::gameTime);
  type.Field("minPlayers", &GameRulesBase::minPlayers);
  type.Field("maxPlayers", &GameRulesBase::maxPlayers);
}
ENGINE_TYPE(GameRulesBase)

}  // namespace Morvik
