/*
 * Draws a volume for each source separately, once per play, so sources started together can differ
 * in loudness.
 */
#pragma once

#include "media/MinMaxRandomize.h"
#include "media/sound/modifiers/SoundNodeModifier.h"

namespace Morvik {

class SoundNodeVolume : public SoundNodeModifier {
 public:
  MinMaxRandomize volume{0.9f, 1};

  static void Describe(engine::Type& type);

 protected:
  void Modify(engine::SoundSource* source) override { source->SetVolume(volume.Random()); }
};

}  // namespace Morvik
