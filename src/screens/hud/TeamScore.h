#pragma once

#include <cstdint>

#include "engine/objects/Ref.h"

namespace engine {
class TextGraphic;
class Type;
}  // namespace engine

namespace Morvik {

// The box in which BattleInfo shows the score of a team.
struct TeamScore {
  int32_t team = 0;
  Ref<engine::TextGraphic> text;

  int32_t Team() const { return team; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
