#include "projects/skelvane/match/PlayersGroupSkelvane.h"

#include "core/services/BehaviourBase.h"
#include "online/connector/IConnector.h"
#include "online/connector/PlayerNetworkState.h"
#include "online/players/IPlayer.h"

namespace Morvik {

int32_t PlayersGroupSkelvane::MaxPlayers() { return BehaviourBase::Connector()->MaxPlayersCount(); }

bool PlayersGroupSkelvane::Connected() {
  for (auto [id, player] : players_) {
    if (!player->Connected()) return false;
  }
  return true;
}

void PlayersGroupSkelvane::Clear(const std::string& newId) {
  id_ = newId;
  players_.clear();
  onUpdate_(0);
}

void PlayersGroupSkelvane::AddPlayer(IPlayer* player) {
  if (IPlayersGroup* own = player->Group()) own->SetId(id_);
  player->SetNetworkState(PlayerNetworkState::InSquad);
  players_.set(player->Id(), player);
  onUpdate_(0);
}

void PlayersGroupSkelvane::RemovePlayer(const std::string& playerId) {
  if (players_.erase(playerId)) onUpdate_(0);
}

}  // namespace Morvik
