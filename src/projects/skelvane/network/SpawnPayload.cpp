/*
 * Packs what a unit is spawned with into Params and unpacks it again, the first four values by
 * their place and the others by their type.
 */
#include "projects/skelvane/network/SpawnPayload.h"

namespace Morvik {

Params SpawnPayload::Write() const { return {name, characterId, level, playerId, position, items, skin}; }

std::optional<SpawnPayload> SpawnPayload::Read(const Params& data) {
  // The size is tested first, so that data[3] exists. Three of these four are strings, so their
  // places must be checked one by one.
  if (data.size() < 4 || !data[0].Counts<std::string>() || !data[1].Counts<std::string>() ||
      !data[2].Counts<int64_t>() || !data[3].Counts<std::string>())
    return std::nullopt;
  return SpawnPayload{.name = data[0].Get<std::string>(),
                      .characterId = data[1].Get<std::string>(),
                      .level = data[2].Get<int64_t>(),
                      .playerId = data[3].Get<std::string>(),
                      .position = data.Get<engine::Vector3>(),
                      .items = data.Get<Dictionary>(),
                      .skin = data.Get<bool>()};
}

}  // namespace Morvik
