#pragma once

#include "media/sound/nodes/SoundNodeSimple.h"

namespace engine {
class SoundListener;
}  // namespace engine

namespace Morvik {

// Drops requests for places that are too far away to be heard.
class SoundNodeListenerDistance : public SoundNodeSimple {
 public:
  float distance = 50;
  Ref<engine::SoundListener> listener;  // that of the scene unless set

  HeldSources Play(const Params& parameters) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
