/*
 * Compares the places on a side with the squad members who have chosen it, leaving out those who
 * are offline. Ties are settled by ids and not by who chose first, so devices with the same
 * records agree.
 */
#include "projects/skelvane/match/SquadSides.h"

#include <string>

#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/PlayersGroupSkelvane.h"

namespace Morvik {

namespace {

// With leader "b", the order of "a", "b" and "c" is b, a, c. No id comes before itself.
bool ComesFirst(const std::string& id, const std::string& other, const std::string& leader) {
  return id == leader || (other != leader && id < other);
}

// The members on a side whom the function counts, without the player himself.
int64_t CountOthers(IPlayer* player, int32_t team, const auto& counts) {
  int64_t count = 0;
  for (auto [id, member] : player->Group()->Players()) {
    const bool isOther = id != player->Id() && !PlayersGroupSkelvane::IsAway(member);
    count += isOther && member->Team() == team && counts(id);
  }
  return count;
}

}  // namespace

bool SquadSides::HasPlace(IPlayer* player, int32_t team) {
  const bool isThere = player->Team() == team;
  // With one place and "a" and "b" both there, neither leading, "a" has 1 > 0 and stays, while "b"
  // has 1 > 1 and doesn't. A player who isn't there yet yields to everyone who is.
  return player->GetSpaceCount(team) > CountOthers(player, team, [&](const std::string& id) {
           return !isThere || ComesFirst(id, player->Id(), player->Group()->Id());
         });
}

bool SquadSides::Fit(IPlayer* player) {
  for (const int32_t team : {HuntTeams::survivors, HuntTeams::hunter}) {
    const int64_t others = CountOthers(player, team, [](const std::string&) { return true; });
    if (others + (player->Team() == team) > player->GetSpaceCount(team)) return false;
  }
  return true;
}

}  // namespace Morvik
