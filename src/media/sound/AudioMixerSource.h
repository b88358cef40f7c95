#pragma once

#include <string>

#include "engine/objects/Ref.h"

namespace engine {
class MixerGroup;
class SoundSource;
}  // namespace engine

namespace Morvik {

// How the sounds of one kind are played: their sources take over the settings of this one.
class AudioMixerSource : public engine::Object {
 public:
  std::string name = "Source";  // for logs
  std::string mixer = "UI";     // by which sounds ask for it
  Ref<engine::SoundSource> source;
  Ref<engine::MixerGroup> mixerGroup;

  // Routes the source to the group.
  void Init();
  void CopyTo(engine::SoundSource* target) const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
