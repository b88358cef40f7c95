/*
 * Keeps a squad's member table and its members' own states in step: joining marks a player as in
 * the squad, and leaving takes the mark back. Adding, removing and clearing each raise the update
 * event last, when the table is already right.
 */
#include "projects/skelvane/match/PlayersGroupSkelvane.h"

#include "core/services/BehaviourBase.h"
#include "online/connector/IConnector.h"
#include "online/connector/PlayerNetworkState.h"
#include "online/players/IPlayer.h"

namespace Morvik {

namespace {

// A friend can be invited again at once, not only when the friends are read the next time.
void Release(IPlayer* player) {
  if (player->NetworkState() == PlayerNetworkState::InSquad)
    player->SetNetworkState(PlayerNetworkState::InMenu);
}

}  // namespace

bool PlayersGroupSkelvane::IsAway(IPlayer* member) {
  return member->NetworkState() == PlayerNetworkState::Offline;
}

int32_t PlayersGroupSkelvane::MaxPlayers() { return BehaviourBase::Connector()->MaxPlayersCount(); }

bool PlayersGroupSkelvane::Connected() {
  for (auto [id, player] : players_) {
    // Someone offline doesn't hold the squad back, and an empty squad counts as connected.
    if (!player->Connected() && !IsAway(player)) return false;
  }
  return true;
}

void PlayersGroupSkelvane::Clear(const std::string& newId) {
  id_ = newId;
  // The table is emptied before anyone is released, so the loop runs over the old members.
  for (auto [id, player] : std::exchange(players_, {})) Release(player);
  onUpdate_(0);
}

void PlayersGroupSkelvane::AddPlayer(IPlayer* player) {
  if (IPlayersGroup* own = player->Group()) own->SetId(id_);
  player->SetInvited(false);
  player->SetNetworkState(PlayerNetworkState::InSquad);
  players_.set(player->Id(), player);
  onUpdate_(0);
}

void PlayersGroupSkelvane::RemovePlayer(const std::string& playerId) {
  const Ref<IPlayer>* member = players_.find(playerId);
  if (!member) return;
  // Keeps the player alive after the erase, which ends the table's own reference.
  const Ref<IPlayer> player = *member;
  players_.erase(playerId);
  Release(player);
  onUpdate_(0);
}

}  // namespace Morvik
