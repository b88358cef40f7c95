/*
 * Moves the player through the steps of a tutorial and keeps the checkpoint for a restart.
 * Counting leads from IncrementAmount to IncrementStep once a step is full, and MoveTo sets the
 * checkpoint before SetStep clears the count and sends the record.
 */
#include "economy/tutorials/DataTutorial.h"

#include <algorithm>

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"

namespace Morvik {

int64_t DataTutorial::StepCount() {
  ReferenceTutorial* tutorial = Reference();
  return tutorial ? std::ssize(tutorial->steps->items) : 0;
}

ReferenceTutorialStep* DataTutorial::StepAt(int64_t order) {
  ReferenceTutorial* tutorial = Reference();
  // Steps are found by place, from 0; a place before the first or behind the last gives null.
  const Ref<ReferenceTutorialStep>* step = tutorial ? tutorial->steps->ItemsByLevel().find(order) : nullptr;
  return step ? step->Get() : nullptr;
}

void DataTutorial::IncrementAmount() {
  ReferenceTutorialStep* step = CurrentStep();
  if (!step) return;
  // With a count of 3, the first two calls only send the new amount, and the third completes the
  // step.
  if (++amount_ < step->count) {
    Send();
  } else {
    IncrementStep();
  }
}

void DataTutorial::IncrementStep() {
  ReferenceTutorialStep* done = CurrentStep();
  if (!done) return;
  // Sent before the move, so that the message carries the number of the finished step.
  ExtensionsBase::Reaction(StaticType::UI, Message::TutorialStepComplete, {step_});
  engine::Log::Info(engine::Text::Format("--- Next tutorial step {0}", step_ + 1));
  MoveTo(step_ + 1, done);
  if (IsCompleted()) ExtensionsBase::Reaction(StaticType::UI, Message::TutorialCompleted);
}

void DataTutorial::DecrementStep() {
  if (ReferenceTutorialStep* previous = PreviousStep()) MoveTo(step_ - 1, previous);
}

void DataTutorial::MoveTo(int64_t step, ReferenceTutorialStep* saving) {
  // Completing step 4 with -1 saves 5; with a stepToSave of 2, the player goes on to 5, but a
  // restart resumes at 2.
  stepToSave_ = saving->stepToSave == -1 ? step : saving->stepToSave;
  SetStep(step);
}

void DataTutorial::SetStep(int64_t step) {
  step_ = step;
  amount_ = 0;
  Send();
}

void DataTutorial::SetCompleted() {
  if (IsCompleted()) return;
  step_ = StepCount();
  Send();
}

void DataTutorial::Reset(IPayer* payer) {
  step_ = stepToSave_ = amount_ = 0;
  Data::Reset(payer);
}

void DataTutorial::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  // The key "step" holds the checkpoint, from which reading sets the current step too.
  keys("step", stepToSave_);
  keys("amount", amount_);
  // A tutorial that stands before its first step would never go on.
  if (keys.IsReading()) step_ = stepToSave_ = std::max<int64_t>(stepToSave_, 0);
}

}  // namespace Morvik
