#pragma once

#include "online/players/IPlayersGroup.h"

namespace Morvik {

// A squad of the hunt. A player who is in none has an empty one.
class PlayersGroupSkelvane : public engine::Object, public virtual IPlayersGroup {
 public:
  // Whether the member has closed the game. Nobody waits for him.
  static bool IsAway(IPlayer* member);

  std::string Id() override { return id_; }
  void SetId(const std::string& id) override { id_ = id; }
  // A squad may fill a whole room.
  int32_t MaxPlayers() override;
  engine::Map<std::string, Ref<IPlayer>>& Players() override { return players_; }
  void SetPlayers(const engine::Map<std::string, Ref<IPlayer>>& players) override { players_ = players; }
  bool Connected() override;
  void Clear(const std::string& newId) override;
  void AddPlayer(IPlayer* player) override;
  void RemovePlayer(const std::string& playerId) override;
  engine::Event<float>& OnUpdate() override { return onUpdate_; }

 private:
  std::string id_;
  engine::Map<std::string, Ref<IPlayer>> players_;
  engine::Event<float> onUpdate_;
};

}  // namespace Morvik
