/*
 * Plays the output at once, then leaves a routine with the coroutine service that looks at it once
 * a frame and plays it again when it has fallen silent.
 */
#include "media/sound/modifiers/SoundNodeRepeater.h"

#include "core/routines/ICoroutines.h"
#include "engine/objects/Type.h"

namespace Morvik {

HeldSources SoundNodeRepeater::Play(const Params& parameters) {
  sources_ = PlayOutput(parameters);
  if (ICoroutines* runner = Coroutines()) runner->StartStaticCoroutine(this, Repeat(parameters));
  return sources_;
}

// Holds its own copy of the parameters, since it runs on after Play has returned.
Routine SoundNodeRepeater::Repeat(Params parameters) {
  while (output) {
    co_await NextFrame();
    // Tested again, because the output may have gone during the wait.
    if (output && !output->IsPlaying()) sources_ = output->Play(parameters);
  }
}

void SoundNodeRepeater::Check(engine::Faults& faults) {
  if (output && !output->KeepsSources()) {
    faults.emplace_back(
        "A repeater would start a sound in every frame: its output must be a SoundNodePlay, SoundNodeSource, "
        "SoundNodeDelay or SoundNodeRepeater");
  }
}

void SoundNodeRepeater::Describe(engine::Type& type) { type.Rule<&SoundNodeRepeater::Check>(); }
ENGINE_TYPE(SoundNodeRepeater)

}  // namespace Morvik
