#pragma once

#include <string>

#include "core/services/IStatic.h"

namespace Morvik {

class IDamageActor;
class IDamageProcessor;

// Finds the hit points of map objects by their network ids, and lets them break on all clients.
class IHPSystemDispatcher : public virtual IStatic {
 public:
  // Units have no such id, and are ignored. Of two with one id the later counts.
  virtual void AddHPSystem(IDamageProcessor* processor) = 0;
  virtual void RemoveHPSystem(IDamageProcessor* processor) = 0;
  virtual void Damage(IDamageActor* actor, IDamageProcessor* processor, float damage) = 0;
  virtual void DamageRecieve(IDamageActor* actor, IDamageProcessor* processor, float damage) = 0;
  // Its hit points have run out. A unit falls at once; an object when the attacker's client says so.
  virtual void Destroy(IDamageActor* actor, IDamageProcessor* processor) = 0;
  virtual void DestroyReceive(IDamageActor* actor, const std::string& id) = 0;
  // None, with an error in the log, for an unknown id.
  virtual IDamageProcessor* GetProcessor(const std::string& id) = 0;
};

}  // namespace Morvik
