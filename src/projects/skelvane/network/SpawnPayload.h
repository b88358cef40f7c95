#pragma once

#include <optional>
#include <string>

#include "engine/maths/Vector3.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Params.h"

namespace Morvik {

// What every client learns about a unit when it is spawned.
struct SpawnPayload {
  std::string name, characterId;
  int64_t level = 0;
  std::string playerId;
  engine::Vector3 position;
  Ref<Dictionary> items;  // int64_t grades by item id; none for a unit without an inventory
  bool skin = false;      // the character wears its alternative skin

  Params Write() const;
  // None unless the data has this shape.
  static std::optional<SpawnPayload> Read(const Params& data);
};

}  // namespace Morvik
