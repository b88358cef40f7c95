#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

class IActor;
class IInterestPointAI;

// Something in a scene that must be done for a quest.
class IQuestObject : public virtual engine::Interface {
 public:
  // Of its quest.
  virtual int32_t Team() = 0;
  virtual void SetTeam(int32_t team) = 0;
  // The copy of a personal quest that it wants; -1: the next.
  virtual int32_t Index() = 0;
  // Without one, its completions stay on this client.
  virtual std::string NetID() = 0;
  virtual void SetNetID(const std::string& id) = 0;
  virtual std::string QuestID() = 0;
  virtual engine::Transform* Transform() = 0;
  virtual bool Completed() = 0;
  virtual void SetCompleted(bool completed) = 0;
  // It can be completed any number of times.
  virtual bool AlwaysActive() = 0;
  virtual bool Available() = 0;
  // The actor may be none.
  virtual engine::Event<IActor*>& OnComplete() = 0;
  virtual engine::Event<IQuestObject*, IActor*>& OnStart() = 0;
  virtual engine::Event<IQuestObject*, IActor*>& OnStop() = 0;
  virtual IInterestPointAI* InterestPoint() = 0;
  virtual void SetInterestPoint(IInterestPointAI* point) = 0;
  virtual void SetAvailable(bool available, bool affectProcessors) = 0;
  // It counts for this copy of its quest from now on.
  virtual void UpdateOnDemand(const std::string& id) = 0;
  // Without asking who may, and without telling the other clients.
  virtual void ForceCompletion(IActor* actor, bool changeAvailable) = 0;
  virtual void ForcePercent(float value) = 0;
};

}  // namespace Morvik
