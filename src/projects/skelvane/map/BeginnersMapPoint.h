#pragma once

#include <cstdint>

#include "world/maps/MapPointMono.h"

namespace Morvik {

// Marks something on a survivor's map as long as he is new to that side: the `ObjectivePointer` leads him to
// one way out only, and he wouldn't know where to look for the parts of the others.
class BeginnersMapPoint : public MapPointMono {
 public:
  int64_t battlesCount = 10;  // until he has played more than these

  bool ShowOnMap() override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
