#pragma once

#include <cstdint>
#include <vector>

#include "engine/maths/Vector2.h"

namespace Morvik {

enum class SeedsImageDensity : int32_t;

// Where a picture of a plant stands on its plot.
struct PlantPlace {
  engine::Vector2 position;
  // A negative width turns it round.
  engine::Vector2 scale = {1, 1};
  // By which some animations differ.
  int32_t index = 0;
  // It belongs to the picture before it: it moves with that one and isn't harvested by itself.
  bool isCompanion = false;
};

class PlantLayout {
 public:
  // In the order in which they are drawn. Some kinds of layouts are drawn anew at each call.
  static std::vector<PlantPlace> Of(SeedsImageDensity density);
};

}  // namespace Morvik
