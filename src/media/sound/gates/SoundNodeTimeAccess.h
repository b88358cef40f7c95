#pragma once

#include "media/sound/nodes/SoundNodeSimple.h"

namespace Morvik {

// Drops a request when one of the sounds below it has just passed this or any other node of its kind.
class SoundNodeTimeAccess : public SoundNodeSimple {
 public:
  float timeAccess = 0.125f;  // seconds

  HeldSources Play(const Params& parameters) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
