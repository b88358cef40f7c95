#pragma once

#include "media/sound/nodes/SoundNodeList.h"

namespace Morvik {

// Plays its children in turn, one for each request.
class SoundNodeSequenceContainer : public SoundNodeList {
 public:
  float timeToResetSequence = -1;  // after a longer pause it begins anew; never unless positive

  HeldSources Play(const Params& parameters) override;

  static void Describe(engine::Type& type);

 private:
  size_t index_ = 0;
  double lastPlay_ = 0;
};

}  // namespace Morvik
