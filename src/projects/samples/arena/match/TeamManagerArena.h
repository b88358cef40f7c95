#pragma once

#include <vector>

#include "core/services/PlainService.h"
#include "screens/plates/ITeamManager.h"

namespace Morvik {
class TeamNet;
}

namespace Morvik::Samples {

// The teams of the running match: their colours, and their scores as the rules keep them.
class TeamManagerArena : public PlainService, public virtual ITeamManager {
 public:
  std::vector<engine::Color> colors;  // by team; any other is white

  Morvik::StaticType StaticType() override { return StaticType::TeamManager; }

  std::vector<Team> TeamsInBattle() override;
  std::vector<PlayerHero> Players() override;
  engine::Color GetColor(int32_t team) override;
  void AddScore(int32_t team) override;
  // Both tell the player how it has ended for him.
  void Defeat(int32_t team) override { Announce(team, false); }
  void Victory(int32_t team) override { Announce(team, true); }

  static void Describe(engine::Type& type);

 private:
  static engine::Map<int32_t, Ref<TeamNet>>& Teams();
  static void Announce(int32_t team, bool hasWon);
};

}  // namespace Morvik::Samples
