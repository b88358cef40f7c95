#pragma once

#include "media/sound/nodes/SoundNodeSimple.h"

namespace Morvik {

// Base of the nodes that change one thing about each source that comes up.
class SoundNodeModifier : public SoundNodeSimple {
 public:
  HeldSources Play(const Params& parameters) override;

 protected:
  virtual void Modify(engine::SoundSource* source) = 0;
};

}  // namespace Morvik
