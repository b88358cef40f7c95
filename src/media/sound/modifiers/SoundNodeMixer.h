/*
 * Sends each source that comes up to one mixer group, in place of the group it had.
 */
#pragma once

#include "media/sound/modifiers/SoundNodeModifier.h"

namespace Morvik {

class SoundNodeMixer : public SoundNodeModifier {
 public:
  Ref<engine::MixerGroup> audioMixerGroup;

  static void Describe(engine::Type& type);

 protected:
  void Modify(engine::SoundSource* source) override { source->group = audioMixerGroup; }
};

}  // namespace Morvik
