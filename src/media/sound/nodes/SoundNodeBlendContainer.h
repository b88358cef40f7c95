#pragma once

#include "media/sound/nodes/SoundNodeList.h"

namespace Morvik {

// Plays all of its children together.
class SoundNodeBlendContainer : public SoundNodeList {
 public:
  HeldSources Play(const Params& parameters) override;
};

}  // namespace Morvik
