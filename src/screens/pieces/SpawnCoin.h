#pragma once

#include <cstdint>

#include "engine/maths/Vector2.h"
#include "engine/objects/Event.h"
#include "engine/objects/Params.h"

namespace engine {
class Rectangle;
}  // namespace engine

namespace Morvik {

class IPrice;

// The payload of the message of this name: coins fly from a place on the screen to the counter.
struct SpawnCoin {
  engine::Rectangle* origin = nullptr;
  int32_t count = 1;        // 0 counts as 1
  double amount = 0;        // what they stand for, if it has been paid already
  IPrice* price = nullptr;  // else what each of them pays when it lands
  engine::Vector2 spread = {};
  engine::Event<> landed = {};
  bool isStartSilent = false, isFlightSilent = false, isLandingSilent = false;

  Params Write() const;
  static SpawnCoin Read(const Params& payload);
};

}  // namespace Morvik
