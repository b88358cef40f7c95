#pragma once

#include <string>
#include <vector>

#include "engine/outside/backend/BackendResults.h"

namespace engine {
class Dictionary;
}

namespace Morvik {

// What a player knows his progress by, where he chooses between two: "name", "money" and, as far as the game
// has them, "characters" or else "battles".
class ProgressSummary {
 public:
  // Of a profile's copy. Balances that the backend keeps hold over it.
  static engine::Dictionary* Of(engine::Dictionary* copy,
                                const engine::Map<std::string, int32_t>& balances = {});
  // Of one of several copies of the same account. The experience takes the place of what they have in common.
  static engine::Dictionary* OfCopy(engine::Dictionary* copy,
                                    const engine::Map<std::string, int32_t>& balances);
  // Of an account, read with these keys of its data.
  static engine::Dictionary* Of(const engine::CombinedInfo& account);
  static const std::vector<std::string> keys;

  // Whether the copy has a battle behind it.
  static bool HasBattles(engine::Dictionary* copy);
};

}  // namespace Morvik
