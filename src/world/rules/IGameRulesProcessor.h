/*
 * Lets a match be driven without knowing which rules it plays: its start and end, the players'
 * arrival and deaths. The teams come by reference, so callers work on the map itself.
 */
#pragma once

#include <cstdint>

#include "engine/objects/Map.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace Morvik {

class INetPlayer;
class TeamNet;

// One set of rules.
class IGameRulesProcessor : public virtual engine::Interface {
 public:
  virtual engine::Map<int32_t, Ref<TeamNet>>& Teams() = 0;
  virtual void Start() = 0;
  virtual void OnDestroy() = 0;
  virtual void OnStartGame() = 0;
  virtual void OnPlayerDeath(INetPlayer* player, INetPlayer* performer) = 0;
  virtual void OnPlayerLoaded(INetPlayer* player) = 0;
};

}  // namespace Morvik
