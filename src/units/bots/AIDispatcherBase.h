#pragma once

#include "core/services/StaticBehaviour.h"
#include "units/bots/BotPlayers.h"
#include "units/bots/IAIDispacther.h"

namespace Morvik {

// Base of the bot dispatchers of projects. It hears the connector, and keeps the key StaticPattern until a
// subclass answers another.
class AIDispatcherBase : public StaticBehaviour, public virtual IAIDispacther {
 public:
  std::vector<Ref<IPlayer>>& Players() override { return players.list; }
  void AddBot(IPlayer* player) override { players.Add(player); }
  int32_t CurrentBots() override { return currentBots; }
  void SetCurrentBots(int32_t count) { currentBots = count; }
  std::vector<std::string>& Nicks() override { return nicks; }
  void SetBot(IColliderInfo*, int32_t, Data*) override {}
  void SpawnBots(const engine::Vector3&, int32_t, int32_t) override {}
  void RemoveBot() override {}
  void SetOwner(int32_t, int32_t, IAI*) override {}

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

  BotPlayers players;
  int32_t currentBots = 0;
  std::vector<std::string> nicks;
};

}  // namespace Morvik
