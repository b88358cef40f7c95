/*
 * Turns looping on again after SoundNodeSource has switched it off at the start.
 */
#pragma once

#include "media/sound/modifiers/SoundNodeModifier.h"

namespace Morvik {

class SoundNodeLoop : public SoundNodeModifier {
 protected:
  void Modify(engine::SoundSource* source) override { source->SetLoop(true); }
};

}  // namespace Morvik
