#pragma once

#include <string>

#include "combat/interaction/ActorEvents.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

// What a quest object watches: the processor of an interactive object, or hit points.
class IQuestProcessor : public virtual engine::Interface {
 public:
  virtual bool Available() = 0;
  virtual void SetAvailable(bool available) = 0;
  virtual bool Completed() = 0;
  virtual void SetCompleted(bool completed) = 0;
  virtual engine::Event<float>& OnUpdate() = 0;
  virtual OnInteractiveActorsEvent& OnComplete() = 0;
  virtual OnInteractiveActorsEvent& OnFail() = 0;
  virtual OnInteractiveActorEvent& OnStart() = 0;
  virtual OnInteractiveActorEvent& OnStop() = 0;
  // Names its kind.
  virtual std::string ID() = 0;
  virtual engine::Transform* Transform() = 0;
  // Sets its progress.
  virtual void ForceTimer(float percent) = 0;
  virtual void ForceStopInteraction(IActor* actor) = 0;
};

}  // namespace Morvik
