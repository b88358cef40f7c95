#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Object.h"
#include "engine/objects/Params.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

class IDamageProcessor;
class IInteractive;
class IInteractiveProcessor;
class InteractiveProcessorMGCageEscapeTool;

// Where the hunter locks up a survivor. Values that come from other clients are checked here.
class ICage : public virtual engine::Interface {
 public:
  // The same on all clients.
  virtual std::string ID() = 0;
  // Of the current or last imprisonment. Each level lengthens the rescue.
  virtual int32_t CageLevel() = 0;
  virtual engine::Transform* Transform() = 0;
  // The prisoner, or none.
  virtual IDamageProcessor* Unit() = 0;
  // It has a prisoner, or one has died in it.
  virtual bool IsTaken() = 0;
  // Both of the rescue by an ally.
  virtual IInteractiveProcessor* InteractiveProcessor() = 0;
  virtual IInteractive* Interactive() = 0;
  virtual InteractiveProcessorMGCageEscapeTool* EscapeToolProcessor() = 0;
  // Damages it by 1 or 2 for good, which lowers the level of later imprisonments: on all clients, or here.
  virtual void IncrementCounter(int32_t counter) = 0;
  virtual void IncrementCounterLocal(int32_t counter) = 0;
  // The prisoner had a success on another client; the hunter has upgraded it. Both take the event's payload.
  virtual void EscapeTool(const Params& parameters) = 0;
  virtual void Upgrade(const Params& parameters) = 0;
  // Frees the prisoner and completes its quest object, on this client.
  virtual void ForceFreeUnit() = 0;
  // Locks a survivor in, on this client. The damage is a share of his life.
  virtual void SetUnit(IDamageProcessor* unit, int32_t cageLevel, float cageDamage) = 0;
  // Allows or forbids both the rescue and the escape tool.
  virtual void EnableProcessors(bool enable) = 0;
  // The prisoner has freed himself with an ability on another client.
  virtual void CageAbilitySuccessNet() = 0;
};

}  // namespace Morvik
