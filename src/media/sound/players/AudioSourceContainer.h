#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "media/sound/players/AudioSourceType.h"

namespace engine {
class SoundSource;
}  // namespace engine

namespace Morvik {

// Sources of one kind, for a slider that content wires to their volume.
class AudioSourceContainer : public engine::Component {
 public:
  AudioSourceType type = AudioSourceType::None;
  std::vector<Ref<engine::SoundSource>> audioSources;

  void SetVolume(float volume);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
