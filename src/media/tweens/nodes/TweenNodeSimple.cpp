/*
 * Starts the output's nodes along with this one, and drives Emit from a coroutine over a given
 * time.
 */
#include "media/tweens/nodes/TweenNodeSimple.h"

#include "core/routines/ICoroutines.h"
#include "engine/objects/Type.h"

namespace Morvik {

TweenNodeBase::Nodes TweenNodeSimple::Play(const Params& parameters) {
  Nodes started = output ? output->Play(parameters) : Nodes();
  started.push_back(this);
  return started;
}

void TweenNodeSimple::Run(float time) {
  if (ICoroutines* runner = Coroutines()) runner->StartStaticCoroutine(this, Progress(time));
}

Routine TweenNodeSimple::Progress(float time) {
  // With a time of 0 the loop is skipped, so nothing is divided by zero and just the final 1 is
  // emitted.
  for (float t = 0; t < time;) {
    Emit(t / time);
    t += engine::Client::Current().clock.Delta();
    co_await FrameEnd();
  }
  Emit(1);
  End();
}

void TweenNodeSimple::Describe(engine::Type& type) { type.Field("output", &TweenNodeSimple::output); }
ENGINE_TYPE(TweenNodeSimple)

}  // namespace Morvik
