#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

class Clamper;
class IActor;
class InteractiveState;
class SoundEventsContainerMono;
enum class SpawnType : int32_t;

// Something in the world that units use over time: a lever, a generator, a door, a cage.
class IInteractive : public virtual engine::Interface {
 public:
  // For logs.
  virtual std::string Name() = 0;
  // The same on all clients.
  virtual std::string Id() = 0;
  virtual void SetId(const std::string& id) = 0;
  // Actors needn't see it.
  virtual bool IgnoreRaycast() = 0;
  // None once it is destroyed.
  virtual engine::Transform* Transform() = 0;
  // That may use it; -1: all.
  virtual int32_t Team() = 0;
  virtual engine::Event<>& OnComplete() = 0;
  // Its progress, and its chance of success.
  virtual engine::Event<float>& OnUpdate() = 0;
  virtual engine::Event<float>& OnChanceChange() = 0;
  // Whatever its users count; its button shows so many marks.
  virtual int32_t Counter() = 0;
  virtual void SetCounter(int32_t counter) = 0;
  // Who use it now.
  virtual int32_t ActorsCount() = 0;
  // Of the unit that uses it; with 0 the unit chooses.
  virtual int32_t AnimationType() = 0;
  virtual bool Completed() = 0;

  // One actor at a time.
  virtual bool IsSingleUse() = 0;
  // Its traits, by which abilities and items act on it.
  virtual bool Hasten() = 0;
  virtual bool Repair() = 0;
  virtual bool Heavy() = 0;
  virtual bool Electronic() = 0;
  virtual bool Scary() = 0;
  virtual bool Loud() = 0;
  virtual bool Static() = 0;
  virtual bool PickUp() = 0;
  virtual bool HasCounter() = 0;
  virtual bool ShowOnMap() = 0;
  virtual void SetShowOnMap(bool show) = 0;
  // It is worked in the window of a mini-game.
  virtual bool ManagedByWindow() = 0;
  virtual bool UseOnPickup() = 0;
  virtual void SetUseOnPickup(bool use) = 0;
  virtual SpawnType Type() = 0;
  // Where its button and its marker stand.
  virtual engine::Transform* Point() = 0;
  virtual SoundEventsContainerMono* SoundEventsContainer() = 0;
  virtual std::string TutorialObjectId() = 0;
  virtual void SetTutorialObjectId(const std::string& id) = 0;

  // At all, and for this actor.
  virtual bool GetAvailable() = 0;
  virtual bool GetAvailable(IActor* actor) = 0;
  virtual void SetVisible(bool visible) = 0;
  virtual void SetInteractable(bool interactable) = 0;
  virtual void RepeatInteract(IActor* actor) = 0;
  // These go through the dispatcher, which tells the other clients; the ones with Receive do the work.
  virtual void StartInteract(IActor* actor, Clamper* multiplier) = 0;
  virtual void StartInteractReceive(IActor* actor, Clamper* multiplier) = 0;
  virtual void StopInteract(IActor* actor) = 0;
  virtual void StopInteractReceive(IActor* actor) = 0;
  // It was completed on another client.
  virtual void CompleteNet() = 0;
  virtual void ForceTime(float percent) = 0;
  virtual void SpeedDown(float factor) = 0;
  virtual void SpeedUp(float factor) = 0;
  // Using it takes no time.
  virtual void Insta(bool on) = 0;
  virtual void ForceState(InteractiveState* state) = 0;
  // By anybody, for none.
  virtual bool IsBeingUsed(IActor* actor) = 0;
};

}  // namespace Morvik
