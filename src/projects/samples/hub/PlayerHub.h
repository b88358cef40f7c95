#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Dictionary.h"
#include "engine/objects/Event.h"
#include "engine/objects/Map.h"
#include "engine/objects/Object.h"
#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"
#include "projects/samples/hub/PlainPlayer.h"

namespace Morvik::Samples {

// The other members of a player's squad, which has room for four.
class SquadHub : public engine::Object, public virtual IPlayersGroup {
 public:
  explicit SquadHub(IPlayer* owner) : owner_(owner) {}

  std::string Id() override { return id_; }
  void SetId(const std::string& id) override { id_ = id; }
  int32_t MaxPlayers() override { return 4; }
  engine::Map<std::string, Ref<IPlayer>>& Players() override { return players_; }
  void SetPlayers(const engine::Map<std::string, Ref<IPlayer>>& players) override { players_ = players; }
  bool Connected() override { return players_.empty(); }  // the hub has no rooms
  void Clear(const std::string& newId) override;
  void AddPlayer(IPlayer* player) override;
  void RemovePlayer(const std::string& playerId) override;
  engine::Event<float>& OnUpdate() override { return onUpdate_; }

 private:
  void Changed();

  Link<IPlayer> owner_;
  std::string id_;
  engine::Map<std::string, Ref<IPlayer>> players_;
  engine::Event<float> onUpdate_;
};

// A player with friends and a squad. The local one is who has logged in.
class PlayerHub : public PlainPlayer {
 public:
  PlayerHub();
  // Another player: "id", "name", and 1 under "network" when he is online.
  explicit PlayerHub(const Dictionary& data);

  std::string Id() override;
  IPlayersGroup* Group() override { return squad_; }
  bool Master() override { return squad_->Id().empty() || squad_->Id() == Id(); }
  int64_t GetSpaceCount(int32_t team) override { return team == 0 ? squad_->MaxPlayers() : 0; }
  int64_t GetFreeSpaceCount(int32_t team) override {
    return team == 0 ? GetSpaceCount(0) - 1 - std::ssize(squad_->Players()) : 0;
  }
  bool Invited() override { return invited_; }
  void SetInvited(bool invited) override { invited_ = invited; }
  // Only his name, for members of his squad who aren't his friends.
  Dictionary* GetInfo() override;
  void SetInfo(Dictionary* info) override;

 private:
  Ref<SquadHub> squad_ = New<SquadHub>(this);
  bool invited_ = false;
};

}  // namespace Morvik::Samples
