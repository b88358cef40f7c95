#pragma once

#include <string>

#include "core/services/IStatic.h"
#include "engine/objects/Map.h"

namespace Morvik {

class Clamper;
class IActor;
class IInteractive;
class InteractiveState;

// Knows the interactive objects of a map by id, and keeps their copies on all clients in step. The members
// with Receive are for what another client has sent.
class IInteractiveDispatcher : public virtual IStatic {
 public:
  virtual bool DebugEnabled() = 0;
  virtual engine::Map<std::string, Ref<IInteractive>>& Items() = 0;
  // In place of any other with its id.
  virtual void AddInteractive(IInteractive* interactive) = 0;
  virtual void RemoveInteractive(IInteractive* interactive) = 0;
  virtual void ForceState(const std::string& id, InteractiveState* state) = 0;
  // Starts the use, and announces it when the actor is run by this client.
  virtual void StartInteract(IActor* actor, IInteractive* interactive, Clamper* multiplier) = 0;
  // Waits for an object that hasn't registered yet.
  virtual void StartInteractReceive(IActor* actor, const std::string& id, Clamper* multiplier) = 0;
  virtual void ForceTime(const std::string& id, float percent) = 0;
  // Only announces it.
  virtual void CompleteInteract(IInteractive* interactive) = 0;
  // The number says which completion of the object it is. One that has happened here already is ignored, or
  // it would also complete what somebody has begun there since.
  virtual void CompleteInteractReceive(const std::string& id, int32_t completion) = 0;
  virtual void StopInteract(IActor* actor, IInteractive* interactive) = 0;
  // The actor stops whatever it uses.
  virtual void StopInteractReceive(IActor* actor, const std::string& id) = 0;
  // None, and an error, for an unknown id.
  virtual IInteractive* GetByID(const std::string& id) = 0;
};

}  // namespace Morvik
