#pragma once

#include "engine/content/Asset.h"
#include "world/flow/GameMode.h"
#include "world/flow/IGameModeParameters.h"

namespace Morvik {

// One mode of a shooter, as an asset in Entities/Modes.
class GameModeParameters : public engine::Asset, public virtual IGameModeParameters {
 public:
  GameMode mode = GameMode::Solo;
  int32_t players = 0;
  int32_t respawns = 0;

  GameMode Mode() override { return mode; }
  int32_t Players() override { return players; }
  int32_t Respawns() override { return respawns; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
