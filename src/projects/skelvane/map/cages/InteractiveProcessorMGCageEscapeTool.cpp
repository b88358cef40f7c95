/*
 * Keeps the seconds left and the progress of an escape in step: SetTimeLeft derives the progress
 * from the seconds, and Setup the seconds from the progress. Successes of the local game and of a
 * bot's Struggle go through Success, which sends them on, while those of another client enter at
 * SuccessReceived and aren't sent again. The full time comes from the cage's rescue processor.
 * Progress outlasts a stopped attempt, so Reset has to run before a new prisoner begins.
 */
#include "projects/skelvane/map/cages/InteractiveProcessorMGCageEscapeTool.h"

#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/maths/Maths.h"
#include "engine/scene/SceneObject.h"
#include "media/tweens/ITweenAnimation.h"
#include "projects/skelvane/map/MapEvents.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/map/cages/Cage.h"

namespace Morvik {

namespace {

constexpr float secondsPerSuccess = 2;

}  // namespace

void InteractiveProcessorMGCageEscapeTool::WhenStarted() {
  InteractiveSimpleProcessorManaged::WhenStarted();
  // Without a parent, or a cage on it, the link stays empty, and the methods below check for that.
  if (engine::Transform* parent = transform->Parent()) cage = parent->object->Get<Cage>();
}

bool InteractiveProcessorMGCageEscapeTool::GetAvailable(IActor* user) {
  IDamageProcessor* hitPoints = MapUnits::HitPointsOf(user);
  // The test for hit points also keeps a user who has none from matching the missing unit of an
  // empty cage.
  return cage && hitPoints && !hitPoints->IsDeadComplete() && hitPoints == cage->Unit();
}

void InteractiveProcessorMGCageEscapeTool::Setup() {
  if (cage) timeOnLaunch = cage->InteractiveProcessor()->BaseTime();
  // With 60 seconds in all and a progress of 0.25, 45 are left.
  currentTime = timeOnLaunch * (1 - progress);
}

void InteractiveProcessorMGCageEscapeTool::Reset() {
  successes = 0;
  userPercent = 0;
  currentActor = nullptr;
  // Must come before Setup, which works out the time left from the progress.
  SetProgress(0);
  Setup();
}

bool InteractiveProcessorMGCageEscapeTool::StartInteract(IActor* user, Clamper* multiplier) {
  currentActor = user;
  // Progress from an earlier attempt still counts, so the clock goes on from there. It has to be
  // set before the base class starts the run.
  Setup();
  if (user->IsMine()) Report("started");
  return InteractiveSimpleProcessorManaged::StartInteract(user, multiplier);
}

void InteractiveProcessorMGCageEscapeTool::StopInteract(IActor* user) {
  InteractiveSimpleProcessorManaged::StopInteract(user);
  StopSumulate();
}

void InteractiveProcessorMGCageEscapeTool::Simulate(const Params&) {
  Trace("MGEscapeTool simulate", {});
  Setup();
  // Ends an earlier struggle, so that only one at a time adds successes.
  StopSumulate();
  if (cage) Start(Struggle(), &simulation_);
}

// A bot succeeds after five seconds plus the cage level: at level 3, after each eight. The level
// is read anew in every round, so an upgrade slows the next wait.
Routine InteractiveProcessorMGCageEscapeTool::Struggle() {
  while (progress < 1) {
    co_await Seconds(static_cast<float>(cage->CageLevel() + 5));
    Success({});
  }
}

void InteractiveProcessorMGCageEscapeTool::Success(const Params& parameters) {
  if (cage) MapEvents::SendEscapeToolSuccess(cage->ID());
  // Only successes of the local player add to his share: in an escape of 40 seconds each is worth
  // 0.05. The test of the time avoids a division by zero.
  if (currentActor && currentActor->IsMine() && timeOnLaunch > 0)
    userPercent += secondsPerSuccess / timeOnLaunch;
  SuccessReceived(parameters);
}

void InteractiveProcessorMGCageEscapeTool::SuccessReceived(const Params& parameters) {
  ShakeCage();
  successes++;
  // With 40 seconds in all and 30 left, a success leaves 28 and brings the progress to 0.3. The
  // clamp stops the clock at zero.
  SetTimeLeft(engine::Maths::Clamp(currentTime - secondsPerSuccess, 0.f, timeOnLaunch));
  // The cage takes the first float for the progress, so none that another client has sent may precede it.
  Params withProgress;
  for (const Value& value : parameters) {
    if (!value.Counts<float>()) withProgress.Add(value);
  }
  // Added after SetTimeLeft, so that the cage hears the progress that includes this success.
  withProgress.Add(progress);
  InteractiveSimpleProcessorManaged::Success(withProgress);
}

void InteractiveProcessorMGCageEscapeTool::Failure(const Params& parameters) {
  InteractiveSimpleProcessorManaged::Failure(parameters);
  if (!Actor() || !Actor()->IsMine()) return;
  const engine::Color darkRed{0.694f, 0.106f, 0.106f, 1};
  ExtensionsBase::Reaction(StaticType::UI, Message::FocusDarken, {behaviour.Get(), darkRed});
}

void InteractiveProcessorMGCageEscapeTool::Upgraded(int32_t delta) {
  // The full time is read first, since SetTimeLeft measures against it, and so the rescue time
  // must have changed before this call. With 30 of 40 seconds left, a delta of 5 and a new full
  // time of 45, 35 are left and the progress falls from 0.25 to about 0.22.
  if (cage) timeOnLaunch = cage->InteractiveProcessor()->BaseTime();
  SetTimeLeft(currentTime + static_cast<float>(delta));
  onCageUpgraded();
}

void InteractiveProcessorMGCageEscapeTool::SetTimeLeft(float seconds) {
  currentTime = seconds;
  // Without a full time the escape counts as done, which also avoids dividing by zero.
  SetProgress(timeOnLaunch > 0 ? (timeOnLaunch - seconds) / timeOnLaunch : 1, false);
}

void InteractiveProcessorMGCageEscapeTool::ProgressComplete(bool net) {
  InteractiveSimpleProcessorManaged::ProgressComplete(net);
  StopSumulate();
  // Reported only if nearly all of the escape was the local player's own work. The share itself is
  // cleared in Reset.
  if (userPercent > 0.9f) Report("completed");
  successes = 0;
}

void InteractiveProcessorMGCageEscapeTool::ShakeCage() {
  if (!cage || !cage->ClosedGO()) {
    // The number tells the cases apart: 2 for a cage without its closed object, 1 for no cage at
    // all.
    return engine::Log::Error(engine::Text::Format("Cage GO is NULL {0}", cage ? 2 : 1), this);
  }
  ITweenAnimation* tweens = TweenEngine();
  tweens->Complete(shake_);  // or the cage would creep away from its place
  shake_ = tweens->AnimLocalMove(cage->ClosedGO()->transform, {0, 0, 0.06f}, 0.07f, false);
  tweens->SetRelative(shake_, true);
  tweens->SetEase(shake_, Ease::Linear);
  // An even number of yoyo loops brings the cage back to where it stood: out and back twice, 0.28
  // seconds in all. An odd one would leave it displaced.
  tweens->SetLoops(shake_, 4, LoopType::Yoyo);
  tweens->SetTarget(shake_, this);
}

void InteractiveProcessorMGCageEscapeTool::Report(const std::string& action) {
  Dictionary* data = New<Dictionary>();
  data->Set("id", std::string("cage_escape"));
  data->Set("action", action);
  data->Set("level", cage ? cage->CageLevel() : 0);
  MapEvents::Report("minigame_action", data);
}

ENGINE_TYPE(InteractiveProcessorMGCageEscapeTool)

}  // namespace Morvik
