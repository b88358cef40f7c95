#pragma once

#include "media/sound/nodes/SoundNodeSimple.h"

namespace Morvik {

// Lets a request pass by chance.
class SoundNodeProbability : public SoundNodeSimple {
 public:
  float probability = 1;

  HeldSources Play(const Params& parameters) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
