/*
 * Plays the output, then has its sources start after a random pause and keeps them, while a
 * routine of the same length marks the node as busy.
 */
#include "media/sound/modifiers/SoundNodeDelay.h"

#include "engine/objects/Type.h"

namespace Morvik {

HeldSources SoundNodeDelay::Play(const Params& parameters) {
  if (output) return HoldBack(output->Play(parameters));
  Complain("{0} sound event is null!");
  return {};
}

HeldSources SoundNodeDelay::HoldBack(HeldSources sources) {
  sources_ = sources;
  // Drawn once, so that the sources of one request stay together.
  float seconds = delay.Random();
  Start(Wait(seconds), &waiting_);
  for (engine::SoundSource* source : sources) {
    if (source) source->PlayDelayed(seconds);
  }
  return sources;
}

Routine SoundNodeDelay::Wait(float seconds) {
  // In game time, while the sources wait in real time.
  co_await Seconds(seconds);
}

void SoundNodeDelay::Describe(engine::Type& type) { type.Field("delay", &SoundNodeDelay::delay); }
ENGINE_TYPE(SoundNodeDelay)

}  // namespace Morvik
