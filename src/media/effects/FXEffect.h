#pragma once

#include "media/resources/Resource.h"

namespace Morvik {

// An effect that the effects service knows by its number.
class FXEffect : public Resource {
 public:
  bool rotateEffect = true;  // a copy takes the rotation that is asked for

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
