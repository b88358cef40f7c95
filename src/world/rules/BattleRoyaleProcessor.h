#pragma once

#include <vector>

#include "world/rules/GameRulesBase.h"

namespace Morvik {

// Who dies is out.
class BattleRoyaleProcessor : public GameRulesBase {
 public:
  // The rules only take players off this list.
  std::vector<Ref<INetPlayer>>& ActivePlayers() { return activePlayers_; }
  void OnPlayerDeath(INetPlayer* player, INetPlayer* performer) override;

 private:
  std::vector<Ref<INetPlayer>> activePlayers_;
};

}  // namespace Morvik
