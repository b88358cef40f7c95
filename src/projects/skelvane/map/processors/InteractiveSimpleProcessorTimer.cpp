/*
 * Counts one shared time down for all actors at work. StartInteract records an actor and starts
 * his TimerCoroutine, which calls Advance once a frame until the time is at 0 and then
 * TimerComplete. Changes to the running time go through ForceCurrentTime, which keeps it in range
 * and tells the listeners. An actor goes either through Leave, which may give time back, or
 * through TimerComplete, which lets everybody go at once. The coroutine maps and the list of
 * actors have to change together.
 */
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"

#include <algorithm>

#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/records/DataCollection.h"
#include "data/stats/SettingName.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/MapUnits.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

// Without a profile, records or an entry for the tutorial the answer is no, and the interaction
// keeps its full time.
bool IsInTutorial(ReferenceGetter& tutorial) {
  auto* records = OptionalServices::Profile<IStatic>() ? tutorial.GetDatas<DataCollection>() : nullptr;
  auto* progress = records ? As<DataTutorial>(records->Find(tutorial.referenceId)) : nullptr;
  return progress && !progress->IsCompleted();
}

// Stops the coroutine that is recorded for the actor, and forgets it.
void StopFor(engine::Map<Link<IActor>, Routine>& coroutines, const Link<IActor>& actor) {
  if (const Routine* running = coroutines.find(actor)) running->Stop();
  coroutines.erase(actor);
}

}  // namespace

void InteractiveSimpleProcessorTimer::WhenStarted() {
  // A full time of 15 becomes 2.5 seconds. The current time was set from the longer value at
  // creation, so it is set again below.
  if (IsInTutorial(tutorial)) fullTime /= 6;
  InteractiveSimpleProcessor::WhenStarted();
  currentTime = fullTime;
}

void InteractiveSimpleProcessorTimer::SetAvailable(bool value) {
  // Switching on what is already on must not give a half-done job its time back.
  if (available == value) return;
  InteractiveSimpleProcessor::SetAvailable(value);
  if (value) currentTime = fullTime;
}

void InteractiveSimpleProcessorTimer::SetBaseTime(float seconds) {
  // The full time comes first, because ForceCurrentTime clamps to it.
  fullTime = seconds;
  ForceCurrentTime(seconds);
}

void InteractiveSimpleProcessorTimer::ForceCurrentTime(float seconds) {
  currentTime = engine::Maths::Clamp(seconds, 0.f, fullTime);
  // Listeners get the share that is left, while onTimerCallback gets the share that is done: with
  // 6 of 15 seconds left, 0.4 here and 0.6 there.
  OnUpdate()(ShareOf(currentTime));
}

void InteractiveSimpleProcessorTimer::ForceTimer(float percent) {
  // Here percent is the progress. With 5 of 15 seconds left, a progress of 0.5 means 7.5 seconds
  // left, which is a setback. It has to be compared before the time changes, and the event follows
  // the change.
  const bool setsBack = IsBeingUsed(nullptr) && (1 - percent) * fullTime > currentTime;
  ForceTimer(percent, false);
  if (setsBack) onSetBack_();
}

void InteractiveSimpleProcessorTimer::ForceTimer(float percent, bool delta) {
  // As a delta, 0.2 of 15 seconds takes 3 seconds off whatever is left; otherwise it leaves 12.
  ForceCurrentTime(delta ? currentTime - fullTime * percent : (1 - percent) * fullTime);
}

void InteractiveSimpleProcessorTimer::ForceTimer(Clamper* value) {
  // The clamper counts upwards in seconds: 4 of 15 done leaves 11.
  ForceCurrentTime(value->max - value->current);
}

// The share is positive when time was taken off and negative when it was added.
void InteractiveSimpleProcessorTimer::CreditSince(float timeLeft, IActor* actor) {
  Credit(actor, ShareOf(timeLeft - currentTime));
}

void InteractiveSimpleProcessorTimer::Credit(IActor* actor, float share) {
  onDeltaCallback(actor->PlayerId(), share);
}

void InteractiveSimpleProcessorTimer::Reset() {
  SetAvailable(true);
  // SetAvailable does nothing if it was on already, so the time is restarted here in any case.
  SetBaseTime(fullTime);
}

// Null asks whether anybody is using it.
bool InteractiveSimpleProcessorTimer::IsBeingUsed(IActor* actor) {
  return actor ? interactCoroutines.contains(actor) : !interactCoroutines.empty();
}

IActor* InteractiveSimpleProcessorTimer::FirstActor() const {
  return actors.empty() ? nullptr : actors.front().Get();
}

// A second start by the same actor replaces his coroutines but keeps his place in the order. He
// must be listed before the countdown starts, since with no time left it completes at once and
// hands the list to onComplete.
bool InteractiveSimpleProcessorTimer::StartInteract(IActor* actor, Clamper* multiplier) {
  if (!Available()) return false;
  StopFor(interactCoroutines, actor);
  StopFor(miniGameCoroutines, actor);
  if (std::find(actors.begin(), actors.end(), actor) == actors.end()) actors.emplace_back(actor);
  Start(TimerCoroutine(actor, multiplier), &interactCoroutines[actor]);
  if (!IsBeingUsed(actor)) return false;  // no time was left, so it is over already
  StartMiniGame(actor);
  onStart(actor);
  return true;
}

Routine InteractiveSimpleProcessorTimer::TimerCoroutine(Link<IActor> actor, Ref<Clamper> multiplier) {
  const float electronicCoefficient = ElectronicCoefficient(actor);
  while (!Completed()) {
    do {
      co_await FrameEnd();
      // This is checked on waiting frames too, so an actor who is held back can still be dropped.
      if (DropIfGone(actor)) co_return;
    } while (MustWait(actor));
    Advance(actor, independentTime ? 1 : multiplier->current, electronicCoefficient);
  }
  TimerComplete(false);
}

float InteractiveSimpleProcessorTimer::ElectronicCoefficient(IActor* actor) {
  IUnitController* unit = MapUnits::UnitOf(actor);
  ReferenceAbility* pda = MapUnits::Available(unit, ItemId::pda);
  // The device can only help: values below 1 count as 1, and those above 5 as 5.
  return pda ? engine::Maths::Clamp(MapUnits::Stat(unit, pda, SettingName::Accelerate), 1.f, 5.f) : 1;
}

bool InteractiveSimpleProcessorTimer::MustWait(IActor* actor) const {
  // At 0 singleUse holds nobody back any more, so another actor's countdown can finish the job as
  // well.
  return std::ssize(actors) < minActors || (singleUse && currentTime > 0 && FirstActor() != actor);
}

// Also when the need is gone: the fourth generator runs, say, and this one is of no use any more.
bool InteractiveSimpleProcessorTimer::DropIfGone(const Link<IActor>& actor) {
  if (Available() && actor && actor->Transform() && actor->Transform()->object->IsActive()) return false;
  if (actor) ForceStopInteraction(actor);
  Leave(actor);
  return true;
}

void InteractiveSimpleProcessorTimer::Advance(IActor* actor, float speed, float electronicCoefficient) {
  IGameManager* game = OptionalServices::GameManager();
  float step = engine::Client::Current().clock.Delta() * speed * slacken * hasten;
  if (game && game->FastMode()) step *= 2;
  if (behaviour && behaviour->Heavy() && !actor->Male()) step /= 2;
  if (behaviour && behaviour->Electronic()) step *= electronicCoefficient;
  // This comes last, so that it overrules all the factors above.
  if (insta) step = currentTime;

  const float before = currentTime;
  ForceCurrentTime(currentTime - step);
  onTimerCallback(1 - ShareOf(currentTime));
  CreditSince(before, actor);
}

void InteractiveSimpleProcessorTimer::StopInteract(IActor* actor) {
  // A tap has taken the last of the time in this very frame, and no countdown would be left to notice.
  if (Completed() && Available() && interactCoroutines.contains(actor)) return TimerComplete(false);
  Leave(actor);
}

// The actor is taken by value, because the link passed in may belong to the very coroutine that is
// stopped here. For somebody who is not at work nothing happens, so a repeated call is harmless.
void InteractiveSimpleProcessorTimer::Leave(Link<IActor> actor) {
  if (!interactCoroutines.contains(actor)) return;
  StopFor(interactCoroutines, actor);
  StopFor(miniGameCoroutines, actor);
  std::erase(actors, actor);

  const bool abandoned = interactCoroutines.empty() && !Completed();
  if (abandoned && rollbackTime > 0) {
    // With 4 seconds left and a rollback of 5, 9 are left, though never more than the full time. A
    // reset below overrides this.
    ForceCurrentTime(currentTime + rollbackTime);
    onTimerCallback(1 - ShareOf(currentTime));
  }
  if (abandoned && resetOnStop) ResetTimer();
  if (actor) onStop(actor);
  if (abandoned) onCompleteStop();
}

void InteractiveSimpleProcessorTimer::CompleteNet() {
  // The time stays at 0 after a completion unless something resets it, so a repeated announcement
  // ends here.
  if (Completed()) {
    return DebugTools::Log(this, DebugSubject::DEV2,
                           ExtensionMethods::Color("CompleteNet, but already complete", "red"));
  }
  DebugTools::Log(this, DebugSubject::DEV2, ExtensionMethods::Color("CompleteNet", "green"));
  ForceCurrentTime(0);
  onTimerCallback(1);
  TimerComplete(true);
}

void InteractiveSimpleProcessorTimer::TimerComplete(bool net) {
  OnUpdate()(0);
  // Only an end that was found here is announced; one that came from another client is not sent
  // back.
  if (!net) onCompleteSender();
  // The actors let go inside the event. Since they are forgotten before it, that raises no onStop.
  const std::vector<Ref<IActor>> tookPart = actors;
  ClearCoroutines();
  onComplete(tookPart);
  // The reset waits until after the event, whose listeners still find the time at 0.
  if (resetOnComplete) ResetTimer();
}

// The windows and abilities of the mini-game stay in their maps, but RepeatInteract asks for the
// coroutine first.
void InteractiveSimpleProcessorTimer::ClearCoroutines() {
  for (auto* coroutines : {&interactCoroutines, &miniGameCoroutines}) {
    for (auto [actor, coroutine] : *coroutines) coroutine.Stop();
    coroutines->clear();
  }
  actors.clear();
}

void InteractiveSimpleProcessorTimer::ReportNoActor(bool net, const std::string& text) {
  DebugTools::Debug(this, net ? DebugMode::Log : DebugMode::Error, DebugSubject::DEV2, text);
}

void InteractiveSimpleProcessorTimer::Describe(engine::Type& type) {
  using Self = InteractiveSimpleProcessorTimer;
  type.Field("fullTime", &Self::fullTime);
  type.Field("rollbackTime", &Self::rollbackTime);
  type.Field("independentTime", &Self::independentTime);
  type.Field("singleUse", &Self::singleUse);
  type.Field("minActors", &Self::minActors);
  type.Field("resetOnStop", &Self::resetOnStop);
  type.Field("resetOnComplete", &Self::resetOnComplete);
  type.Field("tutorial", &Self::tutorial);
  type.Method("ResetTimer", &Self::ResetTimer);
  // The cast picks the overload that takes a progress alone, the one that can raise OnSetBack.
  type.Method("ForceTimer", static_cast<void (Self::*)(float)>(&Self::ForceTimer));
}
ENGINE_TYPE(InteractiveSimpleProcessorTimer)

}  // namespace Morvik
