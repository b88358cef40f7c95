#pragma once

#include <string>

#include "combat/interaction/IInteractiveProcessor.h"
#include "combat/quests/IQuestProcessor.h"
#include "core/services/BehaviourBase.h"

namespace Morvik {

class IInteractive;
class IManagedActionObject;
class ResourceChanger;
class StatValueChanger;

// Base of all processors. It does no work itself; those who do tell of it only through these events.
class InteractiveSimpleProcessor : public BehaviourBase,
                                   public virtual IInteractiveProcessor,
                                   public virtual IQuestProcessor {
 public:
  OnVoidEvent onCompleteSender;
  OnInteractiveActorsEvent onComplete;
  OnInteractiveActorsEvent onFail;
  OnInteractiveActorEvent onStart;
  OnInteractiveActorEvent onStop;
  OnVoidEvent onCompleteStop;  // the last actor has left it unfinished
  OnVoidEvent onSetAvailability;
  OnFloatEvent onTimerCallback;
  OnStringFloatEvent onDeltaCallback;  // a player's id, and the share of the work that he did in this step
  bool available = true;
  bool isPrivate = false;
  Ref<StatValueChanger> statChanger;     // counts each step; left out, the first on its object or below
  Ref<ResourceChanger> resourceChanger;  // counts the completion; left out, that of its object

  bool Completed() override { return completed_; }
  void SetCompleted(bool completed) override { completed_ = completed; }
  bool Available() override { return available; }
  void SetAvailable(bool value) override;
  float CurrentTime() override { return 0; }
  float BaseTime() override { return baseTime_; }
  void SetBaseTime(float seconds) override { baseTime_ = seconds; }
  bool IsInProcess() override { return false; }
  bool IsPrivate() final { return isPrivate; }
  int32_t MinActors() final { return 1; }
  std::string ID() final { return "processors.interactive"; }
  engine::Transform* Transform() override { return IsDestroyed() ? nullptr : transform; }

  OnVoidEvent& OnCompleteSender() final { return onCompleteSender; }
  OnInteractiveActorsEvent& OnComplete() override { return onComplete; }
  OnInteractiveActorsEvent& OnFail() final { return onFail; }
  OnInteractiveActorEvent& OnStart() final { return onStart; }
  OnInteractiveActorEvent& OnStop() final { return onStop; }
  OnVoidEvent& OnCompleteStop() { return onCompleteStop; }
  OnVoidEvent& OnSetAvailability() final { return onSetAvailability; }
  OnFloatEvent& OnTimerCallback() final { return onTimerCallback; }
  OnStringFloatEvent& OnDeltaCallback() { return onDeltaCallback; }
  engine::Event<float>& OnUpdate() override { return onUpdate_; }
  engine::Event<float>& OnChanceChange() final { return onChanceChange_; }
  OnParamEvent& OnSuccess() override { return onSuccess_; }
  OnParamEvent& OnFailure() override { return onFailure_; }
  engine::Event<IActor*, bool, float>& OnMiniGameIntervalCallback() final { return onMiniGameInterval_; }
  engine::Event<IActor*, bool>& OnMiniGameInteractCallback() final { return onMiniGameInteract_; }
  virtual engine::Event<IManagedActionObject*, IActor*>& OnTimerComplete() { return onTimerComplete_; }

  bool GetAvailable(IActor*) override { return true; }
  bool StartInteract(IActor*, Clamper*) override { return Available(); }
  bool RepeatInteract(IActor*) override { return Available(); }
  void StopInteract(IActor*) override {}
  bool IsBeingUsed(IActor*) override { return false; }
  void ForceStopInteraction(IActor* actor) override;
  void ForceLastActor(IActor*) override {}
  void CompleteNet() override {}
  void SpeedDown(float) override {}
  void SpeedUp(float) override {}
  void Instanteneous(bool) override {}
  void ForceTimer(float percent) override { ForceTimer(percent, false); }
  void ForceTimer(Clamper*) override {}
  // With `delta`, so much further.
  virtual void ForceTimer(float /*percent*/, bool /*delta*/) {}
  void Reset() override { SetAvailable(true); }
  virtual void ChanceChanged(float chance) { onChanceChange_(chance); }

  static void Describe(engine::Type& type);

 protected:
  // Processors that have their own call this as well.
  void WhenStarted() override;

  Link<IInteractive> behaviour;  // of its own scene object

 private:
  bool completed_ = false;
  float baseTime_ = 0;
  engine::Event<float> onUpdate_;
  engine::Event<float> onChanceChange_;
  OnParamEvent onSuccess_;
  OnParamEvent onFailure_;
  engine::Event<IActor*, bool, float> onMiniGameInterval_;
  engine::Event<IActor*, bool> onMiniGameInteract_;
  engine::Event<IManagedActionObject*, IActor*> onTimerComplete_;
};

}  // namespace Morvik
