#pragma once

#include "engine/objects/Ref.h"
#include "media/resources/Resource.h"

namespace engine {
class Sound;
}  // namespace engine

namespace Morvik {

// A sound that the sound service knows by its number.
class SFXEffect : public Resource {
 public:
  std::string path;            // of the clip, below "Sounds/"
  std::string mixer = "none";  // names the template of its sources

  // None, with an error, when there is no such file.
  engine::Sound* Clip();

  static void Describe(engine::Type& type);

 private:
  Ref<engine::Sound> clip_;
};

}  // namespace Morvik
