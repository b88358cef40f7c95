#pragma once

#include <string>
#include <vector>

#include "core/services/IStatic.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Ref.h"

namespace Morvik {

class Data;
class IAI;
class IColliderInfo;
class IPlayer;

// Fills a room with bots and counts them.
class IAIDispacther : public virtual IStatic {
 public:
  // The players that bots stand in for.
  virtual std::vector<Ref<IPlayer>>& Players() = 0;
  virtual int32_t CurrentBots() = 0;
  virtual std::vector<std::string>& Nicks() = 0;
  // Sets up one that was spawned.
  virtual void SetBot(IColliderInfo* bot, int32_t team, Data* data) = 0;
  virtual void SpawnBots(const engine::Vector3& position, int32_t team, int32_t count) = 0;
  // Counts one less.
  virtual void RemoveBot() = 0;
  // It goes over to another team.
  virtual void SetOwner(int32_t oldTeam, int32_t newTeam, IAI* bot) = 0;
  virtual void AddBot(IPlayer* player) = 0;
};

}  // namespace Morvik
