/*
 * Leads the player through a tutorial by turning messages into progress of its record. It
 * subscribes to UI messages at the start, and ProfileLoaded makes Begin bind the record; until
 * then other messages are dropped. Afterwards a message that the current step waits for is
 * counted, and one that a forced step waits for may jump past that step. Changes of the record
 * arrive in OnChangeTutorial, which enters the new step with its time scale and input
 * subscription. Beside this it keeps the UI elements that steps point at, by id.
 */
#include "economy/tutorials/TutorialController.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/services/ExtensionsBase.h"
#include "economy/prices/Reports.h"
#include "economy/tutorials/DataTutorials.h"
#include "economy/tutorials/IItemTutorial.h"
#include "engine/maths/Maths.h"
#include "world/input/AxisValues.h"

namespace Morvik {

namespace {

// Axes are sent in every frame, also at rest.
bool AxisIsMoved(const Params& parameters) {
  // The parameters carry either a set of axes, of which one away from zero is enough, or a single
  // number.
  AxisValues* axes = parameters.Get<AxisValues>();
  if (!axes) return parameters.Get<float>() != 0;
  for (auto [axis, value] : *axes) {
    if (value != 0) return true;
  }
  return false;
}

DataTutorial* MainTutorial() {
  return ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, DataTutorials::mainId);
}

void Report(ReferenceTutorialStep* step) {
  // Orders start at 0, but the report counts from 1.
  Reports::SendEvent("tutorial", {{"step_name", step->Id()}, {"step_number", step->order + 1}});
}

}  // namespace

template <class... P>
void TutorialController::Trace(std::string_view text, const P&... parameters) {
  if (debug) DebugTools::Error(this, DebugSubject::DEV1, text, parameters...);
}

void TutorialController::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void TutorialController::WhenDestroyed() {
  StaticBehaviour::WhenDestroyed();
  // The record must not go on calling a controller that is gone.
  if (record_) record_->OnChangedItem.RemoveAll(this);
}

bool TutorialController::IsComplete() {
  // Looked up anew instead of using record_, so the answer doesn't depend on Begin having run.
  auto* record = tutorial.GetData<DataTutorial>();
  return !record || record->IsCompleted();
}

// Following the record

void TutorialController::Begin() {
  // The profile may be announced more than once.
  if (record_) record_->OnChangedItem.RemoveAll(this);
  record_ = tutorial.GetData<DataTutorial>();
  if (!record_) return;
  record_->OnChangedItem.Add(this, &TutorialController::OnChangeTutorial);

  // Forgotten so that the call at the end enters the step in full; if it were still the current
  // one, it would pass for a mere count.
  currentStep_ = nullptr;
  allForceSteps_.clear();
  if (ReferenceTutorial* reference = record_->Reference()) {
    for (auto [order, step] : reference->steps->ItemsByLevel()) {
      if (step->forceChangeStep && step->message != Message::None) allForceSteps_.push_back(step);
    }
  }
  OnChangeTutorial();
}

void TutorialController::OnChangeTutorial() {
  Trace("Tutorial changed. Current STEP: {0}", currentStep_ ? currentStep_->Id() : "NULL");
  ReferenceTutorialStep* step = record_->CurrentStep();
  if (step && step == currentStep_) return Report(step);  // it has only counted
  currentStep_ = step;
  if (step) return Enter(step);
  // No step and yet not completed means a step below 0. The subscription then stays, so that a
  // later change is still followed.
  if (!record_->IsCompleted()) return;
  record_->OnChangedItem.Remove(this, &TutorialController::OnChangeTutorial);
  Trace("Tutorial changed. COMPLETE");
}

void TutorialController::Enter(ReferenceTutorialStep* step) {
  Trace("Tutorial changed. NEW STEP: {0}", step->Id());
  // Two changes at once would both write the scale. A stopped one leaves it somewhere between, and
  // the next starts from there.
  timeScaleChange_.Stop();
  if (step->timeScale != engine::Client::Current().clock.Scale())
    Start(ChangeTimeScale(step->timeScale), &timeScaleChange_);

  if (step->SubscribeToInput()) {
    ExtensionsBase::AddSubscriber(StaticType::Input, this);
  } else {
    ExtensionsBase::RemoveSubscriber(StaticType::Input, this);
  }
  Report(step);
  SetCurrentStep(step);
}

Routine TutorialController::ChangeTimeScale(float target) {
  constexpr float interval = 0.02f;
  engine::Clock& clock = engine::Client::Current().clock;
  const float start = clock.Scale();
  for (float progress = 0; progress < 1;) {
    co_await RealSeconds(interval);
    // With a timeScaleLerpTime of 0.1 each round adds 0.2, so the change takes about five rounds;
    // with 0 the first round completes it.
    progress += timeScaleLerpTime > 0 ? interval / timeScaleLerpTime : 1;
    clock.SetScale(engine::Maths::Lerp(start, target, progress));
  }
  // The last progress may lie above 1, so the exact target is set once more.
  clock.SetScale(target);
}

// Messages

void TutorialController::Reaction(Message message, const Params& parameters) {
  if (message == Message::ProfileLoaded) return Begin();
  if (!currentStep_) return;

  const bool isPage = message == Message::SetPage;
  const auto waitsForIt = [&](ReferenceTutorialStep* step) {
    // For SetPage the page decides and the step's message is not looked at.
    return isPage ? step->page == parameters.Get<Page>() : step->message == message;
  };
  if (waitsForIt(currentStep_)) {
    // An axis at rest ends here, uncounted, even when the step waits for it.
    if (message != Message::Axis || AxisIsMoved(parameters)) Count(message);
  } else if (message != Message::Axis) {
    // Reached only when the current step doesn't wait for the message. Axis messages are kept out,
    // so they never force a step.
    auto forced = std::ranges::find_if(allForceSteps_, waitsForIt);
    if (forced != allForceSteps_.end()) Force(*forced, message);
  }
}

void TutorialController::Count(Message message) {
  Trace("Tutorial Reaction. MESSAGE: {0}", message);
  // The record decides whether the step is full; currentStep_ is left to OnChangeTutorial.
  if (DataTutorial* main = MainTutorial()) main->IncrementAmount();
}

void TutorialController::Force(ReferenceTutorialStep* step, Message message) {
  Trace("Tutorial Reaction. MESSAGE: {0}", message);
  DataTutorial* main = MainTutorial();
  // At step 3, a forced step 5 leads to 6 and skips 4 and 5. A forced step 2 is ignored, as it
  // would lead back. SetStep leaves the checkpoint alone.
  if (main && currentStep_->order <= step->order) main->SetStep(step->order + 1);
}

// Targets

void TutorialController::AddTutorialItem(IItemTutorial* item) { items_.set(item->Id(), item); }

void TutorialController::RemoveTutorialItem(IItemTutorial* item) {
  // When a list is drawn anew, its old items end after the new ones have taken over their ids.
  const Link<IItemTutorial>* registered = items_.find(item->Id());
  // Erased when the entry is this item's or its link is empty; an entry of another living item
  // stays.
  if (registered && (!*registered || registered->Get() == item)) items_.erase(item->Id());
}

IItemTutorial* TutorialController::GetTutorialItem(const std::string& id) {
  const Link<IItemTutorial>* item = items_.find(id);
  // An entry whose link has become empty counts as not found, so callers get null for it.
  if (item && *item) return *item;
  if (debug) DebugTools::Warning(this, DebugSubject::DEV1, "Tutorial item {0} is not found!", id);
  return nullptr;
}

void TutorialController::Describe(engine::Type& type) {
  type.Field("tutorial", &TutorialController::tutorial);
  type.Field("timeScaleLerpTime", &TutorialController::timeScaleLerpTime);
  type.Field("debug", &TutorialController::debug);
}

ENGINE_TYPE(TutorialController)

}  // namespace Morvik
