/*
 * Turns presses or a bot's routine into boat progress and credits tasks for a good run. Both ways
 * of setting progress end in the one-argument SetProgress, which stores, sends and completes.
 * StartInteract decides whether the run can earn tasks, and ProgressComplete reads that decision.
 */
#include "projects/skelvane/map/processors/InteractiveProcessorMGBoat.h"

#include "combat/interaction/IActor.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "projects/skelvane/map/MapEvents.h"
#include "projects/skelvane/network/MatchEvents.h"

namespace Morvik {

// Coming back to a boat at 0.4 clears the flag, so that run earns no tasks.
bool InteractiveProcessorMGBoat::StartInteract(IActor* user, Clamper* multiplier) {
  eligibleQuest = user->IsMine() && progress == 0;
  if (eligibleQuest) {
    wasError = false;
    totalTime = engine::Client::Current().clock.RealNow();
  }
  return InteractiveSimpleProcessorManaged::StartInteract(user, multiplier);
}

void InteractiveProcessorMGBoat::StopInteract(IActor* user) {
  simulation_.Stop();
  InteractiveSimpleProcessorManaged::StopInteract(user);
}

// A refused or repeated value ends here, so it is neither sent nor able to complete the boat
// again.
void InteractiveProcessorMGBoat::SetProgress(float value) {
  if (!StoreProgress(value)) return;
  IActor* holder = Actor();
  if (holder && holder->IsLocal()) MapEvents::SendActionProgress({.action = type, .progress = progress});
  if (progress < 1) return;
  if (holder && holder->IsMine()) {
    Dictionary* data = New<Dictionary>();
    data->Set("action", std::string("end"));
    MapEvents::Report("minigame_boat", data);
  }
  ProgressComplete(false);
}

void InteractiveProcessorMGBoat::Success(const Params& parameters) {
  onPump();
  InteractiveSimpleProcessorManaged::Success(parameters);
}

void InteractiveProcessorMGBoat::Failure(const Params& parameters) {
  wasError = true;
  onUnpump();
  InteractiveSimpleProcessorManaged::Failure(parameters);
}

void InteractiveProcessorMGBoat::Simulate(const Params&) {
  simulation_.Stop();
  Start(Pump(), &simulation_);
}

// Each step adds 0.03, so from empty it takes 34 steps, about 17 seconds, with the last one
// clamped to 1.
Routine InteractiveProcessorMGBoat::Pump() {
  while (progress < 1) {
    co_await Seconds(0.5f);
    SetProgress(0.03f, true);
    ExtensionsBase::Reaction(StaticType::UI, Message::ManagedActionSimulation, {ActionType::Pump, progress});
  }
}

void InteractiveProcessorMGBoat::ProgressComplete(bool net) {
  if (eligibleQuest) CreditTasks();
  InteractiveSimpleProcessorManaged::ProgressComplete(net);
}

// The tasks add up: 13 seconds without an error counts all three, and 16 seconds with an error
// counts only the 17-second one.
void InteractiveProcessorMGBoat::CreditTasks() {
  const float seconds = engine::Client::Current().clock.RealNow() - totalTime;
  if (!wasError) MapEvents::CountTask("tasks.boatNoError");
  if (seconds <= 17) MapEvents::CountTask("tasks.boatFast");
  if (seconds <= 14) MapEvents::CountTask("tasks.boatVeryFast");
}

void InteractiveProcessorMGBoat::Describe(engine::Type& type) {
  type.Field("onPump", &InteractiveProcessorMGBoat::onPump);
  type.Field("onUnpump", &InteractiveProcessorMGBoat::onUnpump);
}
ENGINE_TYPE(InteractiveProcessorMGBoat)

}  // namespace Morvik
