#pragma once

#include <cstdint>
#include <string>

#include "core/messages/ISubscriber.h"
#include "engine/scene/Routine.h"
#include "world/rules/GamePhase.h"
#include "world/rules/IGameRulesProcessor.h"

namespace Morvik {

enum class NetEvent : uint8_t;

// The course of a shooter's match: waiting for players, a countdown, the game, the results, and leaving. The
// room's master moves it on; every client follows by the room's events and tells its UI.
class GameRulesBase : public engine::Object, public virtual IGameRulesProcessor, public virtual ISubscriber {
 public:
  int32_t waitTime = 60;  // seconds before the game, and again for the results
  int32_t gameTime = 60;
  int32_t minPlayers = 2;  // with so many the countdown begins
  int32_t maxPlayers = 6;  // not enforced

  std::string Description() override { return "[GameRulesBase]"; }
  void SetDescription(const std::string&) override {}
  void Reaction(Message message, const Params& parameters) override;

  GamePhase Phase() const { return phase_; }
  engine::Map<int32_t, Ref<TeamNet>>& Teams() override { return teams_; }
  // An empty one where there was none.
  TeamNet* GetTeam(int32_t id);

  void Start() override;
  void OnDestroy() override;
  void OnStartGame() override;
  virtual void OnEndGame();
  virtual void OnStartExit();
  virtual void OnStartWaiting();
  void OnPlayerDeath(INetPlayer* player, INetPlayer* performer) override;
  void OnPlayerLoaded(INetPlayer* player) override;
  virtual void OnPlayerExit(int32_t viewID);

  static void Describe(engine::Type& type);

 private:
  using Step = void (GameRulesBase::*)();

  void OnPhase(GamePhase phase);
  void OnTimer(int32_t seconds, GamePhase phase);
  // The n-th player of an event, which names them themselves or by their view ids.
  INetPlayer* PlayerOf(const Params& parameters, int32_t n);
  void Enter(GamePhase phase);
  // In place of a countdown that runs.
  void CountDown(int32_t seconds, Step next);
  Routine Timer(int32_t time, Step callback);
  static void RaiseEventAll(NetEvent netEvent, const engine::Params& values);
  static void TellFeed(const std::string& first, const std::string& second, const char* action, int32_t team);

  engine::Map<int32_t, Ref<TeamNet>> teams_;
  engine::Map<int32_t, Ref<INetPlayer>> players_;  // by view id
  GamePhase phase_ = GamePhase::WaitingForPlayers;
  int32_t timeLeft_ = 0;  // seconds of the phase, as all have heard them
  bool leads_ = false;    // this client's countdown moves the match on
  Routine countdown_;
};

}  // namespace Morvik
