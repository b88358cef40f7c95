#pragma once

#include "combat/interaction/ActionType.h"
#include "combat/interaction/IManagedActionObject.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"

namespace Morvik {

// An interaction that one actor at a time plays as a mini-game: the player in a window, a bot by simulation.
// The mini-game drives the progress from 0 to 1, within an optional time limit.
class InteractiveSimpleProcessorManaged : public InteractiveSimpleProcessor,
                                          public virtual IManagedActionObject {
 public:
  ActionType type = ActionType::None;
  float fullTime = 0;          // the time limit in seconds; 0 for none
  bool updateTypeTime = true;  // OnUpdate reports the time left, and otherwise the progress left
  bool resetOnStop = false;    // the time limit starts over when the actor leaves it unfinished

  // Who holds it; none while it is free.
  IActor* Actor() const;
  void SetActor(IActor* holder);
  ActionType Type() override { return type; }
  float Progress() override { return progress; }
  // Refuses values outside of 0 to 1, and completes at 1.
  void SetProgress(float value) override;
  void SetProgress(float value, bool delta) override;
  void SetProgressNet(float value) override;
  bool Completed() override { return progress >= 1; }
  bool IsInProcess() override { return Actor() != nullptr; }
  float BaseTime() override { return fullTime; }
  void SetBaseTime(float seconds) override { fullTime = currentTime = seconds; }
  float CurrentTime() override { return currentTime; }
  void Reset() override;
  // Starts the time limit over.
  void ResetTime();

  bool GetAvailable(IActor*) override { return !IsInProcess(); }
  bool IsBeingUsed(IActor* user) override;
  bool StartInteract(IActor* user, Clamper* multiplier) override;
  void StopInteract(IActor* user) override;
  void CompleteNet() override;
  void Simulate(const Params&) override {}
  void Success(const Params& parameters) override;
  void Failure(const Params& parameters) override;
  // Completes it for the first actor among the parameters, whatever the progress.
  void Result(const Params& parameters) override;

  engine::Event<IManagedActionObject*, IActor*>& OnManagedStart() override { return onManagedStart_; }
  engine::Event<IManagedActionObject*, IActor*>& OnManagedStop() override { return onManagedStop_; }
  engine::Event<IManagedActionObject*, float>& OnProgress() override { return onProgress_; }

  // What both of its bases declare.
  engine::Transform* Transform() override { return InteractiveSimpleProcessor::Transform(); }
  bool Available() override { return available; }
  void SetAvailable(bool value) override { InteractiveSimpleProcessor::SetAvailable(value); }
  void ForceStopInteraction(IActor* user) override { InteractiveSimpleProcessor::ForceStopInteraction(user); }
  OnInteractiveActorsEvent& OnComplete() override { return onComplete; }
  OnParamEvent& OnSuccess() override { return InteractiveSimpleProcessor::OnSuccess(); }
  OnParamEvent& OnFailure() override { return InteractiveSimpleProcessor::OnFailure(); }
  engine::Event<float>& OnUpdate() override { return InteractiveSimpleProcessor::OnUpdate(); }
  engine::Event<IManagedActionObject*, IActor*>& OnTimerComplete() override {
    return InteractiveSimpleProcessor::OnTimerComplete();
  }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

  // Runs the time limit down.
  virtual Routine MainCoroutine(Link<IActor> user, Ref<Clamper> multiplier);
  // The time limit is reached. That alone neither stops the actor nor completes anything.
  virtual void TimerComplete(IActor* user);
  // The progress has reached 1; with `net`, another client has said so.
  virtual void ProgressComplete(bool net);
  // Stores a progress and reports it, unless it is out of range or no change.
  bool StoreProgress(float value);
  // Takes this frame's share off the time limit, and answers the seconds taken.
  float SpendTime(const Clamper& multiplier);
  // Counts a share of the work for the statistics of the local player, if the actor is his.
  void CreditOwn(IActor* user, float share);
  // Writes a line about its kind while the registry's debug lines are on.
  void Trace(std::string_view message, const Value& value);

  float currentTime = 0;
  float progress = 0;

 private:
  Link<IActor> actor;
  Routine coroutine;
  engine::Event<IManagedActionObject*, IActor*> onManagedStart_;
  engine::Event<IManagedActionObject*, IActor*> onManagedStop_;
  engine::Event<IManagedActionObject*, float> onProgress_;
};

}  // namespace Morvik
