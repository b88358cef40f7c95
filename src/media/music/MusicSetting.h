#pragma once

#include <string>
#include <vector>

#include "engine/scene/Routine.h"

namespace engine {
class SoundSource;
}  // namespace engine

namespace Morvik {

// One kind of music, on a source of its own.
class MusicSetting : public engine::Object {
 public:
  std::string placement;
  std::vector<int32_t> sounds;  // one is drawn for each play
  Ref<engine::SoundSource> source;

  // With a fade of so many seconds, which takes the place of one under way. A fade-out begins at full volume.
  virtual void Play(float time);
  void Stop(float time);

  static void Describe(engine::Type& type);

 private:
  void FadeTo(float target, float time);
  Routine Fade(float target, float time);
  void Arrive(float target);
};

}  // namespace Morvik
