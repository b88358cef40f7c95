/*
 * Holds one actor and runs two separate measures for him: the time left, counted down by a
 * coroutine, and the progress, set by the mini-game. updateTypeTime picks which of them feeds
 * OnUpdate. Progress passes through StoreProgress and at 1 reaches ProgressComplete, which makes
 * the object unavailable until something such as Reset makes it available again. Completion does
 * not release the actor; StopInteract does.
 */
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorManaged.h"

#include "combat/interaction/IActor.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "projects/skelvane/map/processors/IActionDispatcher.h"

namespace Morvik {

void InteractiveSimpleProcessorManaged::WhenStarted() {
  InteractiveSimpleProcessor::WhenStarted();
  if (IActionDispatcher* registry = ActionDispatcher()) registry->AddManagedObject(this);
  currentTime = fullTime;
}

IActor* InteractiveSimpleProcessorManaged::Actor() const { return actor; }

void InteractiveSimpleProcessorManaged::SetActor(IActor* holder) { actor = holder; }

// Without a user the question is whether anybody holds it.
bool InteractiveSimpleProcessorManaged::IsBeingUsed(IActor* user) {
  return user ? actor == user : IsInProcess();
}

// The time left is not refilled here, so an actor who returns goes on with what remains unless
// resetOnStop refilled it. With a time limit the multiplier must not be null, since the coroutine
// dereferences it every frame.
bool InteractiveSimpleProcessorManaged::StartInteract(IActor* user, Clamper* multiplier) {
  DebugTools::Log(this, DebugSubject::DEV2, "Managed processor StartInteract {0}", type);
  if (!Available()) return false;
  if (actor) DebugTools::Error(this, DebugSubject::DEV2, "StartInteract, but already has actor!");
  actor = user;
  coroutine.Stop();
  if (fullTime > 0) Start(MainCoroutine(user, multiplier), &coroutine);
  onManagedStart_(this, user);
  return true;
}

void InteractiveSimpleProcessorManaged::StopInteract(IActor* user) {
  DebugTools::Log(this, DebugSubject::DEV2, "Managed processor StopInteract {0}", type);
  // Cleared before the event, so listeners already find the object free and get the leaving actor
  // as an argument.
  actor = nullptr;
  coroutine.Stop();
  onManagedStop_(this, user);
  if (resetOnStop && progress < 1) ResetTime();
}

// The body runs before the time is checked, so starting with no time left still reports the
// timer's end after one frame.
Routine InteractiveSimpleProcessorManaged::MainCoroutine(Link<IActor> user, Ref<Clamper> multiplier) {
  do {
    co_await FrameEnd();
    if (!Available()) co_return;
    CreditOwn(user, SpendTime(*multiplier) / fullTime);
  } while (currentTime > 0);
  TimerComplete(user);
}

// A frame of 0.02 seconds at a multiplier of 1.5 takes 0.03 seconds; with a limit of 10 that is a
// share of 0.003. Callers need fullTime above 0, because it is the divisor.
float InteractiveSimpleProcessorManaged::SpendTime(const Clamper& multiplier) {
  const float step = engine::Client::Current().clock.Delta() * multiplier.current;
  currentTime = std::max(0.f, currentTime - step);
  if (updateTypeTime) OnUpdate()(currentTime / fullTime);
  return step;
}

void InteractiveSimpleProcessorManaged::TimerComplete(IActor* user) {
  Trace("MP TimerComplete {0}", type);
  OnTimerComplete()(this, user);
  if (updateTypeTime) OnUpdate()(0);
}

void InteractiveSimpleProcessorManaged::ResetTime() {
  currentTime = fullTime;
  if (updateTypeTime) OnUpdate()(1);
}

// At progress 0 the first call is refused and only logged, and the other steps still run. The
// actor and a running countdown are left alone.
void InteractiveSimpleProcessorManaged::Reset() {
  SetProgress(0);
  currentTime = fullTime;
  SetAvailable(true);
}

bool InteractiveSimpleProcessorManaged::StoreProgress(float value) {
  // Written as a negated range so that NaN is refused too. Refusing an equal value keeps a
  // repeated 1 from completing twice.
  if (!(value >= 0 && value <= 1) || value == progress) {
    DebugTools::Log(this, DebugSubject::DEV2, "Progress is wrong: {0}; current = {1}", value, progress);
    return false;
  }
  progress = value;
  if (!updateTypeTime) OnUpdate()(1 - value);
  return true;
}

void InteractiveSimpleProcessorManaged::SetProgress(float value) {
  if (StoreProgress(value) && progress >= 1) ProgressComplete(false);
}

void InteractiveSimpleProcessorManaged::SetProgress(float value, bool delta) {
  if (!(value >= 0 && value <= 1) || value == (delta ? 0 : progress)) {
    return DebugTools::Warning(this, DebugSubject::DEV2, "ProcessorManaged wrong progress {0}; current = {1}",
                               value, progress);
  }
  IActor* holder = actor;  // who lets go if this completes it
  const float before = progress;
  SetProgress(engine::Maths::Clamp01(delta ? before + value : value));
  CreditOwn(holder, delta ? value : value - before);
  onProgress_(this, progress);
}

// Clamps instead of refusing, and skips the credit and the onProgress_ event that the two-argument
// form gives.
void InteractiveSimpleProcessorManaged::SetProgressNet(float value) {
  SetProgress(engine::Maths::Clamp01(value));
}

void InteractiveSimpleProcessorManaged::Success(const Params& parameters) { OnSuccess()(parameters); }

void InteractiveSimpleProcessorManaged::Failure(const Params& parameters) {
  Trace("Managed processor failure {0}", type);
  OnFailure()(parameters);
}

void InteractiveSimpleProcessorManaged::Result(const Params& parameters) {
  Trace("MP result {0}", type);
  onCompleteSender();
  onComplete({Ref<IActor>(parameters.Get<IActor>())});
}

// ProgressComplete clears the availability, so a message that arrives after a local completion is
// dropped here. The progress itself is not raised to 1.
void InteractiveSimpleProcessorManaged::CompleteNet() {
  if (!Available()) {
    return DebugTools::Log(this, DebugSubject::DEV2,
                           ExtensionMethods::Color("MP CompleteNet, but it's not available", "red"));
  }
  DebugTools::Log(this, DebugSubject::DEV2, ExtensionMethods::Color("MP CompleteNet on {0}", "green"),
                  progress);
  ProgressComplete(true);
}

// Availability goes last, so listeners of onComplete still find the object available.
void InteractiveSimpleProcessorManaged::ProgressComplete(bool net) {
  Trace("MP ProgressComplete {0}", type);
  if (!net) onCompleteSender();
  onComplete({Ref<IActor>(Actor())});
  if (!updateTypeTime) OnUpdate()(0);
  coroutine.Stop();
  SetAvailable(false);
}

void InteractiveSimpleProcessorManaged::CreditOwn(IActor* user, float share) {
  if (user && user->IsMine()) onDeltaCallback(user->PlayerId(), share);
}

void InteractiveSimpleProcessorManaged::Trace(std::string_view message, const Value& value) {
  IActionDispatcher* registry = ActionDispatcher();
  if (registry && registry->DebugEnabled()) DebugTools::Log(this, DebugSubject::DEV2, message, value);
}

void InteractiveSimpleProcessorManaged::Describe(engine::Type& type) {
  using Self = InteractiveSimpleProcessorManaged;
  type.Field("type", &Self::type);
  type.Field("fullTime", &Self::fullTime);
  type.Field("updateTypeTime", &Self::updateTypeTime);
  type.Field("resetOnStop", &Self::resetOnStop);
}
ENGINE_TYPE(InteractiveSimpleProcessorManaged)

}  // namespace Morvik
