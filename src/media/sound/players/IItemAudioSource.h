#pragma once

#include "core/messages/ISender.h"
#include "media/sound/players/AudioSourceType.h"

namespace engine {
class SoundSource;
}  // namespace engine

namespace Morvik {

// A source that says of which kind it is.
class IItemAudioSource : public virtual ISender {
 public:
  virtual AudioSourceType Type() = 0;
  virtual engine::SoundSource* Audio() = 0;
};

}  // namespace Morvik
