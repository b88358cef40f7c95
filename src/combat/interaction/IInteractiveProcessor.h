#pragma once

#include <cstdint>

#include "combat/interaction/ActorEvents.h"
#include "core/adapters/EventTypes.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

// The working part of an interactive object: a timer, a mini-game, a roll of the dice.
class IInteractiveProcessor : public virtual engine::Interface {
 public:
  virtual bool Completed() = 0;
  // It accepts starts.
  virtual bool Available() = 0;
  virtual void SetAvailable(bool available) = 0;
  // Serves only the interactive object on its own scene object.
  virtual bool IsPrivate() = 0;
  virtual bool IsInProcess() = 0;
  // Seconds of work: in all, and left.
  virtual float BaseTime() = 0;
  virtual void SetBaseTime(float seconds) = 0;
  virtual float CurrentTime() = 0;
  virtual int32_t MinActors() = 0;
  // None once it is destroyed.
  virtual engine::Transform* Transform() = 0;
  virtual OnInteractiveActorsEvent& OnComplete() = 0;
  // Before that, when it has completed by its own work and the other clients must be told.
  virtual OnVoidEvent& OnCompleteSender() = 0;
  virtual OnInteractiveActorsEvent& OnFail() = 0;
  // The share that is done.
  virtual OnFloatEvent& OnTimerCallback() = 0;
  virtual OnVoidEvent& OnSetAvailability() = 0;
  virtual engine::Event<float>& OnUpdate() = 0;
  virtual engine::Event<float>& OnChanceChange() = 0;
  // How a mini-game has ended.
  virtual OnParamEvent& OnSuccess() = 0;
  virtual OnParamEvent& OnFailure() = 0;
  // The moment for a tap begins, for so many seconds, or ends; and whether a tap was in time.
  virtual engine::Event<IActor*, bool, float>& OnMiniGameIntervalCallback() = 0;
  virtual engine::Event<IActor*, bool>& OnMiniGameInteractCallback() = 0;

  virtual void ForceLastActor(IActor* actor) = 0;
  // It was completed on another client.
  virtual void CompleteNet() = 0;
  virtual bool GetAvailable(IActor* actor) = 0;
  // The actor uses it again while using it.
  virtual bool RepeatInteract(IActor* actor) = 0;
  // False refuses the start, also for the processors after it.
  virtual bool StartInteract(IActor* actor, Clamper* multiplier) = 0;
  virtual void StopInteract(IActor* actor) = 0;
  // By anybody, for none.
  virtual bool IsBeingUsed(IActor* actor) = 0;
  // Sets its progress.
  virtual void ForceTimer(float percent) = 0;
  virtual void ForceTimer(Clamper* value) = 0;
  virtual void SpeedDown(float factor) = 0;
  virtual void SpeedUp(float factor) = 0;
  // The next step does all the work.
  virtual void Instanteneous(bool on) = 0;
  // Makes it usable again.
  virtual void Reset() = 0;
};

}  // namespace Morvik
