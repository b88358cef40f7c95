#pragma once

#include "data/records/Data.h"
#include "economy/tutorials/ReferenceTutorial.h"

namespace Morvik {

// Where the player is in a tutorial. What is saved is not the step, but a checkpoint at which it is safe to
// resume.
class DataTutorial : public Data {
 public:
  ReferenceTutorial* Reference() override { return As<ReferenceTutorial>(Data::Reference()); }

  int64_t Step() const { return step_; }
  int64_t StepToSave() const { return stepToSave_; }
  // What has been counted for the current step.
  int64_t Amount() const { return amount_; }
  // None outside of the tutorial.
  ReferenceTutorialStep* CurrentStep() { return StepAt(step_); }
  ReferenceTutorialStep* NextStep() { return StepAt(step_ + 1); }
  ReferenceTutorialStep* PreviousStep() { return StepAt(step_ - 1); }
  bool IsCompleted() { return step_ >= StepCount(); }

  // Counts once; the last count completes the step.
  void IncrementAmount();
  void IncrementStep();
  void DecrementStep();
  // These two leave the checkpoint where it is.
  void SetStep(int64_t step);
  void SetCompleted();
  void Reset(IPayer* payer) override;

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  friend class DataTutorials;

  int64_t StepCount();
  ReferenceTutorialStep* StepAt(int64_t order);
  // With the checkpoint that a step asks for.
  void MoveTo(int64_t step, ReferenceTutorialStep* saving);

  int64_t step_ = 0;
  int64_t stepToSave_ = 0;
  int64_t amount_ = 0;
};

}  // namespace Morvik
