/*
 * Sets the volume of the driven sources to the curve's value, anew in each frame.
 */
#pragma once

#include "media/sound/modifiers/SoundNodeCurveParameter.h"

namespace Morvik {

class SoundNodeVolumeParameter : public SoundNodeCurveParameter {
 protected:
  void ApplyParameter(engine::SoundSource* source, float value) override { source->SetVolume(value); }
};

}  // namespace Morvik
