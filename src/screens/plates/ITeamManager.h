#pragma once

#include <cstdint>
#include <vector>

#include "core/services/IStatic.h"
#include "engine/maths/Color.h"

namespace Morvik {

class PlayerHero;
class Team;

// The teams of a shooter's match, under the key TeamManager. A client may have none.
class ITeamManager : public virtual IStatic {
 public:
  virtual std::vector<Team> TeamsInBattle() = 0;
  virtual std::vector<PlayerHero> Players() = 0;
  // Of its names and highlights.
  virtual engine::Color GetColor(int32_t team) = 0;
  virtual void AddScore(int32_t team) = 0;
  virtual void Defeat(int32_t team) = 0;
  virtual void Victory(int32_t team) = 0;
};

}  // namespace Morvik
