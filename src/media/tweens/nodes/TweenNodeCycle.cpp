/*
 * Repeats the output node by listening for its completion and playing it again, at once or in the
 * next frame.
 */
#include "media/tweens/nodes/TweenNodeCycle.h"

#include <utility>

#include "core/routines/ICoroutines.h"
#include "engine/objects/Type.h"

namespace Morvik {

TweenNodeBase::Nodes TweenNodeCycle::Play(const Params& parameters) {
  if (!output) return {};
  output->OnComleteNode = {this, &TweenNodeCycle::OnOutputComplete};
  const bool wasStarting = std::exchange(isStarting_, true);
  Nodes started = output->Play(parameters);
  isStarting_ = wasStarting;
  return started;
}

void TweenNodeCycle::OnOutputComplete(TweenNodeBase*) {
  // From 3, the output plays three times: 3 and 2 replay, 1 stops. From 0 or -1 the count only
  // moves further from 1.
  if (cycles-- == 1) return;
  if (!isStarting_ || cycles > 0) {
    Play({});
  } else if (ICoroutines* runner = Coroutines()) {
    // An output that takes no time would go round for ever within this call.
    runner->StartStaticCoroutine(this, PlayInNextFrame());
  }
}

Routine TweenNodeCycle::PlayInNextFrame() {
  co_await NextFrame();
  Play({});
}

void TweenNodeCycle::Describe(engine::Type& type) { type.Field("cycles", &TweenNodeCycle::cycles); }
ENGINE_TYPE(TweenNodeCycle)

}  // namespace Morvik
