#pragma once

#include "core/services/PlainService.h"
#include "engine/scene/Routine.h"
#include "units/bots/BotPlayers.h"
#include "units/bots/IAIDispacther.h"

namespace Morvik {

// Counts bots into a room while players are missing, and has them spawned when the level is loaded. To hear
// of that it must stand below a root that lives across scenes.
class AIDispacther : public PlainService, public virtual IAIDispacther {
 public:
  int32_t timeToInstantiation = 10;  // seconds in a room before the first bots come
  int32_t maxBots = 9;               // from that many on, waiting brings no more
  int32_t instantiationDelay = 10;   // seconds until the next ones

  Morvik::StaticType StaticType() override { return StaticType::AIDispatcher; }
  std::string Description() override;
  void Reaction(Message message, const Params& parameters) override;

  // Counts one more and tells Connected [name, number].
  void AddBot();
  void RemoveBot() override { currentBots_--; }
  // Those that are not spawned yet.
  int32_t CurrentBots() override { return currentBots_; }
  std::vector<Ref<IPlayer>>& Players() override { return players_.list; }
  void AddBot(IPlayer* player) override { players_.Add(player); }
  std::vector<std::string>& Nicks() override { return nicks_; }
  void SetBot(IColliderInfo*, int32_t, Data*) override {}
  void SpawnBots(const engine::Vector3&, int32_t, int32_t) override {}
  void SetOwner(int32_t, int32_t, IAI*) override {}

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine AddOverTime();
  Routine SpawnOverTime();
  void FillUp(int32_t secondsLeft);
  void AddBots(int32_t count);
  // Not every connector can do what is asked here; that is logged the first time.
  template <class Request>
  void Ask(bool& hasRefused, Request request);

  int32_t currentBots_ = 0;
  Routine timerRoutine_;
  Routine spawnRoutine_;
  BotPlayers players_;
  std::vector<std::string> nicks_;
  bool hasRefusedCheck_ = false;
  bool hasRefusedSpawn_ = false;
};

}  // namespace Morvik
