#pragma once

#include <cstdint>

#include "engine/objects/Params.h"

namespace Morvik {

// The payload of the message Destroy when hit points have run out.
struct Destroyed {
  int32_t team = 0;
  int32_t viewId = 0;       // of who has lost them
  int32_t performerId = 0;  // the view id of who has taken them
  bool isHeadShot = false;

  Params Write() const;
  static Destroyed Read(const Params& payload);
};

}  // namespace Morvik
