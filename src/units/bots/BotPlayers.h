#pragma once

#include <vector>

#include "engine/objects/Ref.h"

namespace Morvik {

class IPlayer;

// The players of a match whom bots play.
struct BotPlayers {
  std::vector<Ref<IPlayer>> list;

  // False, and nothing is added, when one with that id is there.
  bool Add(IPlayer* player);
};

}  // namespace Morvik
