#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "units/animation/hands/HandsAnimationType.h"

namespace engine {
class Type;
}  // namespace engine

namespace Morvik::WEAPONS {

// The clips among which hands choose for one action.
struct AnimationClips {
  std::string name;  // for authors only
  int32_t layer = 0;
  HandsAnimationType type = HandsAnimationType::None;
  std::vector<std::string> clips;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::WEAPONS
