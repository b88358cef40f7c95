#pragma once

#include "world/rules/GameRulesBase.h"

namespace Morvik {

// Each kill scores for the killer's team: SetTeamScore [team, score].
class TeamDeathmatchProcessor : public GameRulesBase {
 public:
  void OnPlayerLoaded(INetPlayer* player) override;
  void OnPlayerDeath(INetPlayer* player, INetPlayer* performer) override;
};

}  // namespace Morvik
