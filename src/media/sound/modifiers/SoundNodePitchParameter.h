/*
 * Sets the pitch of the driven sources to the curve's value, anew in each frame.
 */
#pragma once

#include "media/sound/modifiers/SoundNodeCurveParameter.h"

namespace Morvik {

class SoundNodePitchParameter : public SoundNodeCurveParameter {
 protected:
  void ApplyParameter(engine::SoundSource* source, float value) override { source->SetPitch(value); }
};

}  // namespace Morvik
