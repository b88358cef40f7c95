#pragma once

#include <limits>

#include "engine/objects/Object.h"
#include "media/sound/SoundGetter.h"

namespace Morvik {

// A sound for a range of values.
class SoundInterval : public engine::Object {
 public:
  Ref<SoundGetter> sound = New<SoundGetter>();
  // Neither bound belongs to it.
  float upValue = std::numeric_limits<float>::max();
  float downValue = 1;

  void PlayInterval(float value);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
