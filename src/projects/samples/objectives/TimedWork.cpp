/*
 * Lets several actors fill one shared progress from 0 to 1. Each StartInteract starts a routine of
 * its own, and all of them add to done_, so two at equal speed need half the time. The routine
 * that fills it calls Finish, which stops the others and reports all who took part.
 */
#include "projects/samples/objectives/TimedWork.h"

#include <algorithm>

#include "combat/interaction/IActor.h"
#include "core/values/Clamper.h"
#include "engine/objects/Type.h"

namespace Morvik::Samples {

bool TimedWork::StartInteract(IActor* actor, Clamper* multiplier) {
  if (!Available() || Completed()) return false;
  workers_.push_back({actor, Start(Work(multiplier))});
  onStart(actor);
  return true;
}

Routine TimedWork::Work(Ref<Clamper> speed) {
  while (!Completed()) {
    co_await NextFrame();
    if (!Available()) co_return;
    // With 4 seconds and a speed of 1, a frame of 0.02 seconds adds 0.005.
    ForceTimer(engine::Client::Current().clock.Delta() * speed->current / seconds, true);
  }
  // Sent only when work done here fills the progress; CompleteNet goes to Finish without it.
  onCompleteSender();
  Finish();
}

void TimedWork::StopInteract(IActor* actor) {
  const auto found = std::ranges::find_if(workers_, [&](const Worker& each) { return each.actor == actor; });
  if (found == workers_.end()) return;
  found->work.Stop();
  workers_.erase(found);
  onStop(actor);
  // done_ is not reset here, so whoever starts next can go on from what was reached.
  if (workers_.empty() && !Completed()) onCompleteStop();
}

bool TimedWork::IsBeingUsed(IActor* actor) {
  // A null actor asks whether anybody is at work.
  return std::ranges::any_of(workers_, [&](const Worker& each) { return !actor || each.actor == actor; });
}

void TimedWork::ForceTimer(float percent, bool delta) {
  done_ = std::clamp(delta ? done_ + percent : percent, 0.f, 1.f);
  // One listener gets what is left and the other what is done: 0.7 and 0.3 at a done_ of 0.3.
  OnUpdate()(1 - done_);
  onTimerCallback(done_);
}

void TimedWork::CompleteNet() {
  if (Completed()) return;
  ForceTimer(1.f);
  Finish();
}

void TimedWork::Finish() {
  std::vector<Ref<IActor>> actors;
  for (const Worker& worker : workers_) {
    worker.work.Stop();
    actors.emplace_back(worker.actor);
  }
  onComplete(actors);
  workers_.clear();
  // Comes after onComplete, so its listeners still find the progress full.
  if (resetOnComplete) ForceTimer(0.f);
}

void TimedWork::Describe(engine::Type& type) {
  using Self = TimedWork;
  type.Field("seconds", &Self::seconds);
  type.Field("resetOnComplete", &Self::resetOnComplete);
}
ENGINE_TYPE(TimedWork)

}  // namespace Morvik::Samples
