#pragma once

#include <string>

#include "engine/objects/Params.h"
#include "media/sound/SoundGetter.h"

namespace Morvik {

// One kind of music as a sound event. Whatever fades there are belong to its graph.
class MusicSettingNode : public engine::Object {
 public:
  std::string placement;
  Ref<SoundGetter> sound;

  // At the transform, whose object gets a container of its own.
  void Play(engine::Transform* transform);
  void Stop();
  // A name and a float.
  void UpdateParameter(const Params& parameters);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
