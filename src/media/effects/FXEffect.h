#pragma once

#include "media/resources/Resource.h"

namespace Morvik {

// An effect that the effects service knows by its number.
class FXEffect : public Resource {
 public:
  bool rotateEffect = true;  // a copy takes the rotation that is asked for
  // It is played at points of the UI, over all windows. Its lengths are units of the canvas.
  bool onUI = false;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
