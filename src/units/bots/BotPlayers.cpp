/*
 * Adds a player unless it is null or shares its id with one in the list, passing over empty
 * entries.
 */
#include "units/bots/BotPlayers.h"

#include <algorithm>

#include "online/players/IPlayer.h"

namespace Morvik {

bool BotPlayers::Add(IPlayer* player) {
  if (!player) return false;
  if (std::ranges::any_of(list, [&](IPlayer* bot) { return bot && bot->Id() == player->Id(); })) return false;
  list.push_back(player);
  return true;
}

}  // namespace Morvik
