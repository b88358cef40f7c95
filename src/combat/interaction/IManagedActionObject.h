#pragma once

#include <cstdint>

#include "combat/interaction/ActorEvents.h"
#include "core/adapters/EventTypes.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

enum class ActionType : int32_t;

// A processor that is played as a mini-game in a window.
class IManagedActionObject : public virtual engine::Interface {
 public:
  virtual engine::Transform* Transform() = 0;
  virtual ActionType Type() = 0;
  // From 0 to 1.
  virtual float Progress() = 0;
  virtual void SetProgress(float progress) = 0;
  virtual bool Available() = 0;
  virtual void SetAvailable(bool available) = 0;
  // Like OnStart and OnStop of the processor, but they name it too.
  virtual engine::Event<IManagedActionObject*, IActor*>& OnManagedStart() = 0;
  virtual engine::Event<IManagedActionObject*, IActor*>& OnManagedStop() = 0;
  virtual engine::Event<IManagedActionObject*, float>& OnProgress() = 0;
  // Its time is up.
  virtual engine::Event<IManagedActionObject*, IActor*>& OnTimerComplete() = 0;
  virtual OnInteractiveActorsEvent& OnComplete() = 0;
  virtual OnParamEvent& OnSuccess() = 0;
  virtual OnParamEvent& OnFailure() = 0;
  virtual engine::Event<float>& OnUpdate() = 0;
  // As another client says; and as the mini-game here does, perhaps by a step.
  virtual void SetProgressNet(float value) = 0;
  virtual void SetProgress(float value, bool delta) = 0;
  virtual void Result(const Params& parameters) = 0;
  virtual void Success(const Params& parameters) = 0;
  virtual void Failure(const Params& parameters) = 0;
  virtual void ForceStopInteraction(IActor* actor) = 0;
  // Plays the mini-game for a bot.
  virtual void Simulate(const Params& parameters) = 0;
};

}  // namespace Morvik
