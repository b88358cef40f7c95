/*
 * Draws a pitch for each source separately, once per play, so sources started together can differ.
 */
#pragma once

#include "media/MinMaxRandomize.h"
#include "media/sound/modifiers/SoundNodeModifier.h"

namespace Morvik {

class SoundNodeRandomPitch : public SoundNodeModifier {
 public:
  // Up to five percent either way around 1.
  MinMaxRandomize pitch{0.95f, 1.05f};

  static void Describe(engine::Type& type);

 protected:
  void Modify(engine::SoundSource* source) override { source->SetPitch(pitch.Random()); }
};

}  // namespace Morvik
