#pragma once

#include "media/sound/nodes/SoundNodeSimple.h"

namespace Morvik {

// Lets its sounds move with the Transform among the parameters.
class SoundNodeTranform : public SoundNodeSimple {
 public:
  HeldSources Play(const Params& parameters) override { return Attach(PlayOutput(parameters), parameters); }
  HeldSources Play(std::vector<std::string>& ids, const Params& parameters) override {
    return Attach(PlayOutput(ids, parameters), parameters);
  }

 private:
  HeldSources Attach(HeldSources sources, const Params& parameters);
};

}  // namespace Morvik
