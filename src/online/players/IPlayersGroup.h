#pragma once

#include <cstdint>
#include <string>

#include "core/messages/IUpdateObject.h"
#include "engine/objects/Map.h"

namespace Morvik {

class IPlayer;

// A squad: players who go into one room. OnUpdate tells of each change of its members.
class IPlayersGroup : public virtual IUpdateObject {
 public:
  // Its leader's id, which is also the name of its room; empty without a squad.
  virtual std::string Id() = 0;
  virtual void SetId(const std::string& id) = 0;
  virtual int32_t MaxPlayers() = 0;
  // By id.
  virtual engine::Map<std::string, Ref<IPlayer>>& Players() = 0;
  virtual void SetPlayers(const engine::Map<std::string, Ref<IPlayer>>& players) = 0;
  // All members are in the room; true also when there are none.
  virtual bool Connected() = 0;
  virtual void Clear(const std::string& newId) = 0;
  virtual void AddPlayer(IPlayer* player) = 0;
  virtual void RemovePlayer(const std::string& playerId) = 0;
};

}  // namespace Morvik
