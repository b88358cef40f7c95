/*
 * Runs an elevator through a cycle that can repeat. A completed call starts Come, which waits for
 * the cabin and then opens the door by itself, unless the button is completed sooner and OnButton
 * opens it. Both ways meet in OpenDoor, which starts Leave, and MakeReady then puts everything
 * back for the next call. The objects closed, called and opened stand for the stages and are
 * switched in turn. The delays come through Sync, and currentTiming counts arrivals to pick the
 * next one.
 */
#include "projects/skelvane/map/escapes/ElevatorManager.h"

#include <algorithm>

#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "combat/quests/QuestObject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/toolkit/UTToolBox.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/players/SoundEventsContainerMono.h"

namespace Morvik {

void ElevatorManager::WhenStarted() {
  processor->onComplete.Add(this, &ElevatorManager::OnCalled);
  processorButton->onComplete.Add(this, &ElevatorManager::OnButton);
}

void ElevatorManager::Sync(const Params& parameters) {
  const bool swap = parameters.Get<bool>();
  const std::vector<int32_t> delays = parameters.Get<std::vector<int32_t>>();
  // One delay outside 2 to 12 seconds rejects the whole message, the swap included. An empty list
  // passes and leads to the default delay.
  if (std::ranges::any_of(delays, [](int32_t seconds) { return seconds < 2 || seconds > 12; })) {
    return DebugTools::Warning(this, DebugSubject::DEV2, "The elevator ignores the timetable {0}",
                               UTToolBox::ToStringF(delays));
  }
  if (swap && elevator1 && elevator2) {
    const engine::Vector3 first = elevator1->transform->LocalPosition();
    elevator1->transform->SetLocalPosition(elevator2->transform->LocalPosition());
    elevator2->transform->SetLocalPosition(first);
  }
  timings = delays;
  TellBotsTheDelay();
  DebugTools::Log(this, DebugSubject::DEV2, "Elevator sync {0} {1} {2}", swap, timings.size(),
                  UTToolBox::ToStringF(timings));
}

int32_t ElevatorManager::NextDelay() const {
  constexpr int32_t withoutTimetable = 7;
  // The timetable starts over at its end: with 3 entries and a count of 4, entry 1 is used. The
  // test for an empty one also prevents a division by zero.
  return timings.empty() ? withoutTimetable : timings[currentTiming % timings.size()];
}

void ElevatorManager::TellBotsTheDelay() {
  const auto delay = static_cast<float>(NextDelay());
  // With a delay of 7 this passes 11, 11 and 13. The button becomes available after 9 seconds and
  // the door opens by itself after 17, so these values lie in between.
  behaviour->SetWaitAfterExecute(New<Clamper>(delay + 4, delay + 4, delay + 6));
}

void ElevatorManager::OnCalled(const std::vector<Ref<IActor>>&) {
  if (!coming_.IsRunning()) Start(Come(), &coming_);
}

Routine ElevatorManager::Come() {
  co_await Seconds(static_cast<float>(NextDelay()));
  if (sounds) sounds->Play("coming");
  // Counted as soon as the cabin arrives, because a press of the button ends this routine during
  // the waits below.
  currentTiming++;
  ExtensionMethods::SafeSetGOstate(closed, false);
  ExtensionMethods::SafeSetGOstate(called, true);
  co_await Seconds(2);
  if (questButton) questButton->SetAvailable(true, true);
  co_await Seconds(8);
  OpenDoor();
  if (!questButton) co_return;
  questButton->ForceCompletion(nullptr, true);
  questButton->SetAvailable(false, true);
}

void ElevatorManager::OnButton(const std::vector<Ref<IActor>>&) {
  OpenDoor();
  // Stops the rest of Come, which would otherwise open the door a second time and complete the
  // quest button by force.
  std::exchange(coming_, {}).Stop();
}

void ElevatorManager::OpenDoor() {
  // A press on another client may be heard of just after the door has opened by itself.
  if (leaving_.IsRunning()) return;
  ExtensionMethods::SafeSetGOstate(called, false);
  ExtensionMethods::SafeSetGOstate(opened, true);
  Start(Leave(), &leaving_);
}

Routine ElevatorManager::Leave() {
  if (sounds) sounds->Play("leaving");
  co_await Seconds(2);
  // The exit is live for a tenth of a second, 2 seconds after the door opens, so it takes those
  // who are inside at that moment.
  exitCollider->SetEnabled(true);
  co_await Seconds(0.1f);
  exitCollider->SetEnabled(false);
  co_await Seconds(13);
  MakeReady();
}

void ElevatorManager::MakeReady() {
  ExtensionMethods::SafeSetGOstate(opened, false);
  ExtensionMethods::SafeSetGOstate(closed, true);
  processor->ForceTimer(0.f);
  processor->SetAvailable(true);
  behaviour->SetInteractable(true);
  processorButton->ForceTimer(0.f);
  if (questExit) questExit->SetAvailable(true, true);
  // The count has moved on since the last call, so bots now learn the delay of the next one.
  TellBotsTheDelay();
}

void ElevatorManager::Check(engine::Faults& faults) {
  // These four are used without a test elsewhere; the other references may be left empty.
  if (!processor || !behaviour || !processorButton || !exitCollider) {
    faults.push_back("An elevator needs its processor, behaviour, processorButton and exitCollider");
  }
}

void ElevatorManager::Describe(engine::Type& type) {
  using Self = ElevatorManager;
  type.Field("behaviour", &Self::behaviour);
  type.Field("processorButton", &Self::processorButton);
  type.Field("closed", &Self::closed);
  type.Field("called", &Self::called);
  type.Field("opened", &Self::opened);
  type.Field("elevator1", &Self::elevator1);
  type.Field("elevator2", &Self::elevator2);
  type.Field("questButton", &Self::questButton);
  type.Field("questExit", &Self::questExit);
  type.Field("exitCollider", &Self::exitCollider);
  type.Field("sounds", &Self::sounds);
  type.Rule<&Self::Check>();
}
ENGINE_TYPE(ElevatorManager)

}  // namespace Morvik
